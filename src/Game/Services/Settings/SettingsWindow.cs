/*
 * Assembles the full-screen settings window: a bar with the friend code, the version and the
 * support button, and below it the sections for sound, game and account. OpenSettingsWindowMessage
 * is tied to the window by the registration at the end, and reaches both the window's model and
 * the account section's. Factories make the section models, and the view model binds each section
 * with the section's own view model. Pages opened from the bar or from the account section report
 * to the one PageFile label.
 */
namespace Ostrevia.Game;

public sealed class SettingsWindowModel : WindowModel
{
    public SettingsWindowModel(
        OpenSettingsWindowMessage request,
        Func<SettingsVolumeModel> makeVolume,
        Func<SettingsGameModel> makeGame,
        Func<OpenSettingsWindowMessage, SettingsLogInModel> makeLogIn,
        IPlayerData player,
        ILocalizationService texts,
        IClipboardService clipboard,
        WebPages pages)
    {
        Promocode = player.UserId;
        GameVersion = player.AppVersion;
        SettingsVolumeModel = makeVolume();
        SettingsGameModel = makeGame();
        // Must come before the two Setup calls on this model below. The request goes along because
        // its HighlightButton decides whether the sign-in button is animated.
        SettingsLogInModel = makeLogIn(request);
        // The text is built at the click, as names and values parted by spaces: friend code name,
        // code, version name, version.
        CopyButton.Setup(() => clipboard.CopyText($"{texts.Localize("text_friend_code")} {Promocode} {texts.Localize("text_game_version")} {GameVersion}"));
        SupportButton.Setup(() => Show(pages.OpenSupport));
        SettingsLogInModel.TermsOfUseButton.Setup(() => Show(pages.OpenTermsOfUse));
        SettingsLogInModel.PrivacyPolicyButton.Setup(() => Show(pages.OpenPrivacyPolicy));

        // Opens the page only when the button is clicked: the method is passed uncalled, and the
        // text that TellFile makes of its result replaces that of the page opened before.
        void Show(Func<string> openPage) => PageFile.Value = WebPages.TellFile(openPage(), texts);
    }

    /// <summary>The code by which other players find this player.</summary>
    public string Promocode { get; }

    public string GameVersion { get; }
    public UIViewButtonReceiver CopyButton { get; } = new();
    public UIViewButtonReceiver SupportButton { get; } = new();

    /// <summary>Where the page lies that the player has opened last. The text is empty until he opens one.</summary>
    public ObservableString PageFile { get; } = new();

    public SettingsVolumeModel SettingsVolumeModel { get; }
    public SettingsGameModel SettingsGameModel { get; }
    public SettingsLogInModel SettingsLogInModel { get; }
}

/// <summary>Shows three sections of settings side by side. Above them are the numbers that the support would ask for.</summary>
public sealed class SettingsWindow : WindowView
{
    public readonly Label Promocode = Labels.Value();
    public readonly Label GameVersion = Labels.Value();
    public readonly Button CopyButton = Buttons.Square(ButtonColour.Blue, "symbol_copy");
    public readonly TextButton SupportButton = Buttons.Orange("btn_support", 64);
    public readonly Label PageFile = Labels.Second(align: TextAlign.Right);
    public readonly SettingsSoundView SettingsSoundView = new() { Width = 660 };
    public readonly SettingsGameView SettingsGameView = new() { Width = 600 };
    /// <summary>
    /// The other two sections have a width only; this one also has Grow and takes what the row has
    /// left.
    /// </summary>
    public readonly SettingsLogInView SettingsLogInView = new() { Width = 440, Grow = 1 };

    public SettingsWindow() : base(Frames.FullScreen("title_settings"))
    {
        SupportButton.LeftIcon = Assets.Picture("symbol_help");
        // Takes the spare width of the bar, which pushes the support button to the right edge.
        PageFile.Grow = 1;
        var facts = new Row(Fact("text_friend_code", Promocode), Fact("text_game_version", GameVersion), CopyButton, PageFile, SupportButton)
        {
            Surface = Backgrounds.Paper(),
            Padding = new(36, 20, 32, 20),
            Spacing = 40,
        };
        var sections = new Row(SettingsSoundView, SettingsGameView, SettingsLogInView) { Spacing = 28, Stretch = true };
        Body.Add(new Box(new Column(facts, sections) { Spacing = 28, Stretch = true }) { Grow = 1 });
    }

    static Column Fact(string key, Label value) => new(Labels.Small(key), value) { Align = Corner.Left };
}

public sealed class SettingsWindowViewModel : ZCViewBinder<SettingsWindowModel, SettingsWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // These two have no setter and stay the same while the window is open, so they are written
        // once without a binder.
        View.Promocode.Text = Model.Promocode;
        View.GameVersion.Text = Model.GameVersion;
        return
        [
            new ButtonBinder(View.CopyButton, Model.CopyButton),
            new ButtonBinder(View.SupportButton, Model.SupportButton),
            new StringBinder(Model.PageFile, View.PageFile),
            new SettingsVolumeViewModel().Setup(Model.SettingsVolumeModel, View.SettingsSoundView),
            new SettingsGameViewModel().Setup(Model.SettingsGameModel, View.SettingsGameView),
            new SettingsLogInViewModel().Setup(Model.SettingsLogInModel, View.SettingsLogInView),
        ];
    }
}

public static class SettingsWindowControllerRegister
{
    public static void AddSettingsWindowController(this ServicesSystem services) =>
        services.AddWindow<OpenSettingsWindowMessage, SettingsWindow, SettingsWindowModel, SettingsWindowViewModel>();
}
