/*
 * Joins the buttons of the menu to messages that open windows, and their badges to shared
 * indicator models. A click runs through a binder to a receiver in the model, whose action was set
 * in the constructor. Folding then goes back to the view: the model only flips MenuAnimation, and
 * a binder calls ShowRow. SetLevel has to be told the player's level, since it removes the
 * padlocks from friends and mail and lets their news count for the badge of the folded menu.
 */
namespace Ostrevia.Game;

/// <summary>
/// The menu: a row of buttons at the lower right. When the menu is folded, the button that unfolds it shows a badge for news in the warehouse,
/// among the friends and in the mail.
/// </summary>
public sealed class MenuWidgetModel : BaseWidgetModel
{
    readonly IDynamicChain _news;
    readonly INetworkSystem _network;
    readonly ILocalizationService _texts;
    readonly IMessageService _messages;

    public MenuWidgetModel(
        IIndicatorUISystem indicators,
        IIndicatorChains chains,
        INetworkSystem network,
        ILocalizationService texts,
        IMessageService messages)
    {
        // The badge of the folded menu depends on the indicators listed here. Friends and mailbox
        // are left out, since SetLevel adds them once the level is reached. The chain is kept for
        // that.
        _news = chains.AddAnyActive("MainMenu Chain", [IndicatorID.Alliance, IndicatorID.Rating, IndicatorID.Warehouse], IndicatorID.MainMenu);
        _network = network;
        _texts = texts;
        _messages = messages;
        IndicatorMainMenu = indicators.GetModel(IndicatorID.MainMenu);
        WarehouseIndicator = indicators.GetModel(IndicatorID.Warehouse);
        ChestHudIndicator = indicators.GetModel(IndicatorID.ChestHud);
        FriendsIndicator = indicators.GetModel(IndicatorID.Friends);
        MailboxIndicator = indicators.GetModel(IndicatorID.Mailbox);
        // The view is not touched here: the binder of MenuAnimation passes the new value to
        // ShowRow, which moves the bar.
        MenuButton.Setup(() => MenuAnimation.Value = !MenuAnimation.Value);
        BuildingModeButton.Setup(() => messages.SendMessage(new StartCityEditorMoveBuilding(null)));
        ShopButton.Setup(() => messages.SendMessage(new OpenShopWindowMessage()));
        WarehouseButton.Setup(() => messages.SendMessage(new OpenWarehouseWindowMessage(WarehousePageType.None)));
        ChestHudButton.Setup(() => messages.SendMessage(new ChestHudWindowMessage()));
        RatingButton.Setup(() => messages.SendMessage(new RatingsWindowMessage()));
        ButtonFriends.Setup(GoToFriends);
        MailButton.Setup(OpenMail);
        ButtonSettings.Setup(() => messages.SendMessage(new OpenSettingsWindowMessage()));
    }

    /// <summary>Whether the menu is unfolded.</summary>
    public ObservableBool MenuAnimation { get; } = new(true);

    /// <summary>Whether the player can use the buttons for friends and mail. Until then, both buttons show a padlock.</summary>
    public ObservableBool HasFriends { get; } = new();

    // Nothing in the game hides these buttons.
    public ObservableBool ShopButtonVisibility { get; } = new(true);
    public ObservableBool WarehouseButtonVisibility { get; } = new(true);
    public ObservableBool MailButtonVisibility { get; } = new(true);

    public UIViewButtonReceiver MenuButton { get; } = new();
    public UIViewButtonReceiver BuildingModeButton { get; } = new();
    public UIViewButtonReceiver ShopButton { get; } = new();
    public UIViewButtonReceiver WarehouseButton { get; } = new();
    public UIViewButtonReceiver ChestHudButton { get; } = new();
    public UIViewButtonReceiver RatingButton { get; } = new();
    public UIViewButtonReceiver ButtonFriends { get; } = new();
    public UIViewButtonReceiver MailButton { get; } = new();
    public UIViewButtonReceiver ButtonSettings { get; } = new();

    public IndicatorModel IndicatorMainMenu { get; }
    public IndicatorModel WarehouseIndicator { get; }
    public IndicatorModel ChestHudIndicator { get; }
    public IndicatorModel FriendsIndicator { get; }
    public IndicatorModel MailboxIndicator { get; }

    /// <summary>Follows the player's level. Badges of friends and mail must not attract a player who cannot go there yet.</summary>
    public void SetLevel(int level)
    {
        HasFriends.Value = level >= FriendsConst.FIRST_LEVEL;
        // HasFriends is set before this check, so the padlocks follow the level in both cases and
        // only the chain has to wait. The lines below run on each call at or above the level, not
        // just on the first.
        if (!HasFriends.Value) return;
        _news.AddSource(IndicatorID.Friends);
        _news.AddSource(IndicatorID.Mailbox);
    }

    /// <summary>
    /// The first case that fits answers the click. With TechLaunch set, the player gets the
    /// coming-soon message whatever his level. Otherwise HasFriends decides between the mail window
    /// and a message about the needed level.
    /// </summary>
    void OpenMail()
    {
        if (GameConst.TechLaunch) _messages.SendMessage(new OkPopupKeyMessage(GameConst.KEY_COMING_SOON));
        else if (HasFriends.Value) _messages.SendMessage(new OpenMailWindowMessage());
        else _messages.TellNeededLevel(_texts, FriendsConst.FIRST_LEVEL);
    }

    /// <summary>
    /// The session is asked at each click, so signing in takes effect without a new setup. This
    /// test comes first: a player without an active session is asked to sign in even when
    /// TechLaunch is set.
    /// </summary>
    void GoToFriends()
    {
        if (!_network.GetSession().IsActive) _messages.AskToSignIn(_texts);
        else if (GameConst.TechLaunch) _messages.SendMessage(new OkPopupKeyMessage(GameConst.KEY_COMING_SOON));
        else _messages.SendMessage(new OpenFriendWindowMessage());
    }
}

public sealed class MenuWidgetView : BaseWidgetView
{
    const float FoldSeconds = 0.25f;

    public readonly Button MenuButton = Buttons.Round(ButtonColour.White, "symbol_caret_right", 44);

    /// <summary>The badge stands on the left side, since the folded menu lies at the edge of the screen.</summary>
    public readonly IndicatorView IndicatorMainMenu = new() { AnchorMin = Corner.TopLeft, AnchorMax = Corner.TopLeft, Position = new(2, 8) };

    public readonly MenuButton BuildingModeButton = new("menu_build", "btn_build");
    public readonly MenuButton ShopButton = new("menu_shop", "btn_menu_shop");
    public readonly MenuButton WarehouseButton = new("menu_storage", "btn_menu_warehouse");
    public readonly MenuButton ChestHudButton = new("menu_chests", "text_title_chests_hub");
    public readonly MenuButton RatingButton = new("menu_ranking", "title_ratings");
    public readonly MenuButton ButtonFriends = new("menu_friends", "caption_friends");
    public readonly MenuButton MailButton = new("menu_mail", "btn_menu_mail");
    public readonly MenuButton ButtonSettings = new("menu_settings", "title_settings");

    /// <summary>The shine by which a lesson draws attention to the warehouse.</summary>
    public readonly UIAnimationShine WarehouseButtonAnimation;

    readonly Row _buttons, _bar;

    public MenuWidgetView()
    {
        _buttons = new(BuildingModeButton, ShopButton, WarehouseButton, ChestHudButton, RatingButton, ButtonFriends, MailButton, ButtonSettings);
        _bar = Add(new Row(MenuButton, _buttons)
        {
            Surface = Backgrounds.Plate(30), Padding = new(10, 0, 14, 0), Spacing = 10, Solid = true, At = Corner.BottomRight,
        });
        // The prefix is needed: inside this class the plain name MenuButton means the field, not
        // the type that holds the constant.
        MinSize = new(Game.MenuButton.BarHeight);
        MenuButton.Add(IndicatorMainMenu);
        WarehouseButtonAnimation = new(WarehouseButton);
    }

    /// <summary>Unfolds or folds the menu. When the menu is folded, only the button that unfolds it is on the screen.</summary>
    public void ShowRow(bool isOpen)
    {
        MenuButton.SetSymbol(isOpen ? "symbol_caret_right" : "symbol_caret_left");
        IndicatorMainMenu.Active = !isOpen;
        // A motion that is still running is stopped first, so that two motions do not pull at the
        // bar when the player clicks twice quickly.
        _bar.StopMotions();
        // The target is a position, not a step, so a motion broken off halfway does not shift
        // where the next one ends. With buttons 760 wide and the right padding of 14, the folded
        // bar lies 774 plus the margin to the right, and MenuButton, at its left end, stays in
        // view.
        _bar.MoveTo(new(isOpen ? 0 : _buttons.Width + _bar.Padding.Right + HudLook.Margin, 0), FoldSeconds);
    }
}

/// <summary>A button of the menu. Its picture extends a little over the upper edge.</summary>
public sealed class MenuButton : Button
{
    public const float BarHeight = 100;

    const float IconSize = 78, Rise = 12, HoveredScale = 1.12f;

    static readonly Colour Locked = Colour.White.Fade(0.7f);

    readonly Label _level = new("", HudLook.Text(20));
    readonly Row _lock;

    public MenuButton(string icon, string key)
    {
        // The picture is placed by its lower edge: 12 - 78 puts that edge 66 below the top of the
        // button, so 12 units stand out above it. Of the bar height of 100, 34 remain below the
        // picture for the caption, 7 of them padding.
        Icon = new Image(Assets.Picture(icon)) { At = Corner.Top, Pivot = Corner.Bottom, Position = new(0, Rise - IconSize), Size = new(IconSize) };
        Height = BarHeight;
        MinSize = new(94, BarHeight);
        Padding = new(8, 0, 8, 7);
        Align = Corner.Bottom;
        PressedScale = 0.92f;
        // The padlock lies over the button, so it takes no taps itself. It stays hidden until
        // LockedUntil gets a value above 0.
        _lock = new(new Image(Assets.Picture("symbol_locked")) { Size = new(20), Tint = Colour.White }, _level)
        {
            Surface = Marks.Count, Padding = new(10, 3, 12, 3), Spacing = 4, At = Corner.Top, Position = new(20, 12), Active = false, TakesTaps = false,
        };
        Add(Icon, new KeyLabel(key, HudLook.Text(20)), Indicator, _lock);
    }

    public Image Icon { get; }
    public IndicatorView Indicator { get; } = new() { AnchorMin = Corner.Top, AnchorMax = Corner.Top, Position = new(32, 0) };

    /// <summary>
    /// The level from which the player may use the button. Until then the button shows a padlock with this level. 0 shows no padlock.
    /// </summary>
    public int LockedUntil
    {
        // Each call sets all four parts, so a button can be locked and unlocked again. The badge
        // and the padlock both stand at the top, so the badge gives way: 5 shows the padlock with
        // a 5, and 0 brings the badge back.
        set
        {
            Icon.Tint = value > 0 ? Locked : Colour.White;
            Indicator.Active = value == 0;
            _lock.Active = value > 0;
            _level.Text = $"{value}";
        }
    }

    protected override void StateChanged()
    {
        // The scale is animated only while the button is on a stage. Any state other than Normal
        // enlarges the picture.
        if (Stage is not null) Icon.ScaleTo(State is ControlState.Normal ? 1 : HoveredScale, 0.1f);
    }
}

public sealed class MenuWidgetViewModel : ZCViewBinder<MenuWidgetModel, MenuWidgetView>
{
    /// <summary>
    /// The last binder serves two buttons with one value: HasFriends gives 0 when true and the
    /// first level for friends when false. Its chained assignment works although LockedUntil has no
    /// getter, since C# passes on the assigned value without reading the property.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.Visibility, View),
        new ValueBinder<bool>(Model.MenuAnimation, View.ShowRow),
        new BoolBinder(Model.ShopButtonVisibility, View.ShopButton),
        new BoolBinder(Model.WarehouseButtonVisibility, View.WarehouseButton),
        new BoolBinder(Model.MailButtonVisibility, View.MailButton),
        new ButtonBinder(View.MenuButton, Model.MenuButton),
        new ButtonBinder(View.BuildingModeButton, Model.BuildingModeButton),
        new ButtonBinder(View.ShopButton, Model.ShopButton),
        new ButtonBinder(View.WarehouseButton, Model.WarehouseButton),
        new ButtonBinder(View.ChestHudButton, Model.ChestHudButton),
        new ButtonBinder(View.RatingButton, Model.RatingButton),
        new ButtonBinder(View.ButtonFriends, Model.ButtonFriends),
        new ButtonBinder(View.MailButton, Model.MailButton),
        new ButtonBinder(View.ButtonSettings, Model.ButtonSettings),
        new IndicatorViewBinder(Model.IndicatorMainMenu, View.IndicatorMainMenu),
        new IndicatorViewBinder(Model.WarehouseIndicator, View.WarehouseButton.Indicator),
        new IndicatorViewBinder(Model.ChestHudIndicator, View.ChestHudButton.Indicator),
        new IndicatorViewBinder(Model.FriendsIndicator, View.ButtonFriends.Indicator),
        new IndicatorViewBinder(Model.MailboxIndicator, View.MailButton.Indicator),
        new ValueBinder<bool>(Model.HasFriends, isOpen => View.ButtonFriends.LockedUntil = View.MailButton.LockedUntil = isOpen ? 0 : FriendsConst.FIRST_LEVEL),
    ];
}
