/*
 * Opens chests one after another without leaving the window. The model prepares the rewards and
 * the extra button in Setup, which runs on creation and again after each further chest that the
 * opener yields. The view model hands the chest to the view before it creates the binders, because
 * the intro and the tints depend on it. The view resets its stage at the start of the intro, hides
 * it when the intro completes, and lets the emblem grow in the ending.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Shows what was in the opened chests, and offers to open another chest.</summary>
public sealed class AnimatedChestWindowModel : RewardSceneModel
{
    readonly ChestOpenerModel _opener;
    readonly IInventoryService _inventory;

    public AnimatedChestWindowModel(
        Entity chest,
        List<IInventoryItem> items,
        ChestOpenerModel opener,
        IInventoryService inventory,
        RewardSceneServices services)
        : base(services)
    {
        Chest = chest;
        _opener = opener;
        _inventory = inventory;
        Name = chest.LocalizeName(services.Texts);
        SkipButtonVisibility = true;
        // Has to come last, since Setup reads Chest, _opener and _inventory.
        Setup(items);
    }

    public Entity Chest { get; }
    public string Name { get; }

    /// <summary>The button that opens another chest. When the player has no more chests of this kind, the button offers to buy one.</summary>
    public UiViewTextIconTextButtonModel MoreButton { get; } = new();

    public ObservableBool MoreButtonVisible { get; } = new();

    /// <summary>Leads to the warehouse, and closes the window in which the chest was chosen.</summary>
    protected override void GoToWarehouse()
    {
        // ToList fixes the choice before the base call, which may change the open windows. The
        // list is empty when fewer than two windows are open.
        var chosenIn = Services.Windows.OpenWindows.Skip(1).Take(1).ToList();
        base.GoToWarehouse();
        Services.Windows.Leave(chosenIn);
    }

    /// <summary>
    /// Prepares one result. With 2 chests left, the button opens the next one. With 0 left and a
    /// price, it offers a purchase. With 0 left and no price, it is hidden and keeps its former
    /// content.
    /// </summary>
    void Setup(List<IInventoryItem> items)
    {
        var texts = Services.Texts;
        bool hasMore = _inventory.GetItemCount(Chest) > 0;
        var offer = _opener.GetPrice(Chest);
        MoreButtonVisible.Value = hasMore || offer is not null;
        if (hasMore)
        {
            MoreButton.Setup(texts.Localize("btn_open_more"), "", OpenMore);
            MoreButton.Background.Value = ButtonColour.Blue;
            MoreButton.Icon.Value = Chest.GetPicture();
        }
        else if (offer is not null)
        {
            // OpenMore is passed to the purchase as its callback, so a bought chest takes the same
            // path as one from the inventory.
            MoreButton.Setup(texts.Localize("btn_buy_more"), () => _opener.Buy(offer, OpenMore));
            MoreButton.SetPrice(offer.CurrencyGameItem, offer.Count, texts);
        }

        SetupRewards(items);
    }

    /// <summary>
    /// When TryOpen returns null, Setup is not called: the present rewards and the button stay, and
    /// a message appears.
    /// </summary>
    void OpenMore()
    {
        if (_opener.TryOpen(Chest, 1) is { } items) Setup(items);
        else Services.Messages.SendMessage(new OkPopupKeyMessage("text_notification_can_not_use_item", "can_not_use_item"));
    }
}

/// <summary>
/// Plays the opening of a chest. The chest falls, its name rises, the lid flies open, and the chest disappears to make room for its contents.
/// </summary>
public sealed class AnimatedChestWindow : RewardSceneWindow
{
    const float NameSeconds = 1, VanishSeconds = 0.35f, EmblemSeconds = 0.4f;

    /// <summary>
    /// The glow, the turning rays and the sparks share this centre, so they stay aligned when it is
    /// moved.
    /// </summary>
    static readonly Vector2 Mouth = new(0, -90);

    public readonly TextButton MoreButton = Buttons.Blue(height: 84);

    readonly View _stage = new() { Inset = 0 };
    readonly ChestPresentment _presentment = new() { Size = new(1500, 1080), Position = new(0, -80) };
    readonly Image _light = new(Lights.Glow) { Size = new(512), Scale = new(2.8f, 2), Position = Mouth };
    readonly Spinner _glory = new(Lights.Glory) { Size = new(1400), Position = Mouth, Speed = 25 };
    readonly Sparks _flash = Celebration.Flash();
    readonly View _emblem = new() { Position = EmblemPlace, TakesTaps = false };
    readonly Image _emblemRays = new(Lights.Glory) { Size = new(620) };
    readonly Image _emblemPicture = new() { Size = new(180) };
    /// <summary>
    /// Set by Show, which has to run before PlayIntro.
    /// </summary>
    Entity _chest = null!;
    bool _wasOpened;

    public AnimatedChestWindow() : base(RewardSceneGrounds.Night(1))
    {
        MoreButton.MinSize = ButtonOk.MinSize;
        Result.MainButtons.Add(MoreButton);
        _flash.Position = Mouth;
        _stage.Add(_light, _glory, _presentment);
        _emblem.Add(_emblemRays, _emblemPicture);
        // The flash and the emblem lie beside the stage, not in it, so they remain when the stage
        // fades or is hidden.
        Scenery.Add(_stage, _flash, _emblem);
    }

    /// <summary>
    /// Whether the opening of the next chest is played. A player who asks for one more chest wants to see it open, even when the picture
    /// quality is low.
    /// </summary>
    protected override bool WantsEntrance => base.WantsEntrance || _wasOpened;

    /// <summary>
    /// Clearing _wasOpened lets the base class alone decide whether the first opening is played.
    /// </summary>
    public void Show(Entity chest, string name)
    {
        _chest = chest;
        _wasOpened = false;
        Heading.Text = name;
        _emblemPicture.Picture = chest.GetPicture();
        _glory.Tint = _emblemRays.Tint = chest.GetLight();
        _light.Tint = _glory.Tint.Fade(0.55f);
        _flash.Colours = [_glory.Tint, Palette.Amber, Colour.White];
    }

    public override void Stop()
    {
        base.Stop();
        _stage.StopMotions();
        _stage.Active = false;
    }

    /// <summary>
    /// Undoes what an earlier opening left behind: a hidden, transparent stage and a full-size
    /// emblem. Setting _wasOpened makes WantsEntrance true for later chests until Show runs again.
    /// </summary>
    protected override Sequence PlayIntro()
    {
        _wasOpened = true;
        _stage.Active = true;
        _stage.Opacity = 1;
        _light.Active = IsRich;
        _glory.Opacity = 0;
        _emblem.Scale = Vector2.Zero;
        Heading.Position = new(0, 120);
        var intro = _presentment.Play(_chest, isMirrored: IsRich)
            .Insert(ChestPresentment.RestsAt, Heading.MoveTo(HeadingPlace, NameSeconds).Eased(Eases.OutExpo))
            .Join(Heading.FadeTo(1, NameSeconds).Eased(Eases.OutExpo))
            .Insert(ChestPresentment.OpensAt, _glory.FadeTo(1, 0.2f))
            .InsertCall(ChestPresentment.OpensAt, () => _flash.Burst(70));
        intro.OnComplete(() =>
        {
            StartDecoration();
            _stage.FadeTo(0, VanishSeconds).OnComplete(() => _stage.Active = false);
            // Without an entrance the stage goes at once instead of fading for 0.35 seconds.
            if (!HasEntrance) _stage.Active = false;
        });
        return intro;
    }

    protected override float AddEnding(Sequence ending)
    {
        // OutBack overshoots the full size before settling at 1. The returned value is the base's
        // own, without these 0.4 seconds added.
        ending.Insert(0, _emblem.ScaleTo(1, EmblemSeconds).Eased(Eases.OutBack));
        return base.AddEnding(ending);
    }
}

/// <summary>
/// Binds the extra button twice, once for its content and click and once for its visibility, ahead
/// of the base binders.
/// </summary>
public sealed class AnimatedChestWindowViewModel : RewardSceneViewModel<AnimatedChestWindowModel, AnimatedChestWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model.Chest, Model.Name);
        return
        [
            new UiViewButtonBinder().Setup(Model.MoreButton, View.MoreButton),
            new BoolBinder(Model.MoreButtonVisible, View.MoreButton),
            .. base.CreateBinders(),
        ];
    }
}
