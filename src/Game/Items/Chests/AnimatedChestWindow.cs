/*
 * Shows what came out of an opened chest and lets the player open or buy another in the same
 * window. The model's Setup fills Items, and a binder passes them to Play in the view, which
 * clears the last run and starts the chest's opening. Reveal then sends one reused card per item
 * from the chest to its cell in the row. The finished sequence and Skip both lead to End, which
 * shows the buttons. Claim hands the listed items to the drop view and closes the window.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>What came out of opened chests, and the way to the next one.</summary>
public sealed class AnimatedChestWindowModel : WindowModel
{
    readonly ChestOpenerModel _opener;
    readonly IWindowServicesContainer _services;
    readonly IInventoryService _inventory;
    readonly IDropViewService _dropViewService;

    public AnimatedChestWindowModel(
        Entity chest,
        List<IInventoryItem> items,
        ChestOpenerModel opener,
        IWindowServicesContainer services,
        IInventoryService inventory,
        IDropViewService dropViewService)
    {
        Chest = chest;
        _opener = opener;
        _services = services;
        _inventory = inventory;
        _dropViewService = dropViewService;
        var texts = services.LocalizationService;
        Name = chest.LocalizeName(texts);
        ButtonOk.Setup(texts.Localize("btn_claim"));
        ButtonOk.Button.Setup(Claim);
        ButtonOk.Background.Value = ButtonColour.Orange;
        Setup(items);
    }

    public Entity Chest { get; }
    public string Name { get; }
    public ObservableAnnoyingValue<IReadOnlyList<OpenedItem>> Items { get; } = new([]);
    public UiViewIconTextButtonModel ButtonOk { get; } = new();

    /// <summary>Opens another chest, or buys one when there is none left.</summary>
    public UiViewTextIconTextButtonModel MoreButton { get; } = new();

    public ObservableBool MoreButtonVisible { get; } = new();

    /// <summary>
    /// Got supplies the entity and count for Claim and the rarity colour, while Cell and Rarity
    /// hold what is displayed, prepared once in Setup.
    /// </summary>
    public sealed record OpenedItem(IInventoryItem Got, ItemModel Cell, string Rarity);

    /// <summary>
    /// Closing counts as claiming, with no button to start the drop from. Claim must end in
    /// CloseWindow, because calling Close there would recurse without end.
    /// </summary>
    public override void Close() => Claim(null);

    /// <summary>
    /// Runs for the first chest and again after each further one, because opening a chest can
    /// change the stock and so what MoreButton offers. Items is set last, when the button is ready.
    /// </summary>
    void Setup(List<IInventoryItem> items)
    {
        var texts = _services.LocalizationService;
        bool hasMore = _inventory.GetItemCount(Chest) > 0;
        var offer = _opener.GetPrice(Chest);
        // A chest in stock wins over a price: with 2 left the button opens one, with 0 left and a
        // price it buys one, and with neither it is hidden.
        MoreButtonVisible.Value = hasMore || offer is not null;
        if (hasMore)
        {
            MoreButton.Setup(texts.Localize("btn_open_more"), "", OpenMore);
            MoreButton.Background.Value = ButtonColour.Blue;
            MoreButton.Icon.Value = Assets.Picture("IconsClean/Ico_Items");
        }
        else if (offer is not null)
        {
            // OpenMore goes along as a callback, so Buy decides when the new chest is opened.
            MoreButton.Setup(texts.Localize("btn_buy_more"), () => _opener.Buy(offer, OpenMore));
            MoreButton.SetPrice(offer.CurrencyGameItem, offer.Count, texts);
        }

        Items.Value = [.. items.Select(item =>
            new OpenedItem(item, new ItemModel().Setup(item.Entity, item.Count, texts, _services.MessageService), item.Entity.LocalizeRarity(texts)))];
    }

    void OpenMore()
    {
        // When TryOpen returns null, the present items stay and only a popup is sent.
        if (_opener.TryOpen(Chest, 1) is { } items) Setup(items);
        else _services.MessageService.SendMessage(new OkPopupKeyMessage("text_notification_can_not_use_item", "can_not_use_item"));
    }

    void Claim(Button? button)
    {
        _dropViewService.WindowDropAsWorld(button, [.. Items.Value.Select(item => new DropBlank(item.Got.Entity, item.Got.Count))]);
        CloseWindow();
    }
}

/// <summary>First the chest opens, then one thing after the other jumps out and takes its place in a row.</summary>
public sealed class AnimatedChestWindow : WindowView
{
    /// <summary>
    /// One item takes 0.4 + 0.45 + 0.3 = 1.15 seconds, so five items take 5.75.
    /// </summary>
    const float CellScale = 1.25f, WidestRow = 1780, RiseSeconds = 0.4f, HoldSeconds = 0.45f, SettleSeconds = 0.3f;

    /// <summary>
    /// Cards rise from Mouth to Top, which is also where the row of cells stands.
    /// </summary>
    static readonly Vector2 Mouth = new(0, -200), Top = new(0, 230);

    public readonly TextButton ButtonOk = Buttons.Orange();
    public readonly TextButton MoreButton = Buttons.Blue();
    readonly ChestPresentment _presentment = new() { Size = new(1100, 700), Position = new(0, -190) };
    readonly Spinner _glory = new(Lights.Glory) { Size = new(1300), Position = Mouth, Speed = 12 };
    readonly Image _glow = new(Lights.Glow) { Size = new(440), Position = Mouth, Tint = new("FFE9A0") };
    readonly Label _name = new("", Bars.Text(64)) { At = Corner.Top, Position = new(0, -64) };
    readonly Row _cells = new() { Spacing = 34, Position = Top, Align = Corner.Middle };
    readonly Row _buttons;
    readonly OpenedCard _card = new() { Active = false };
    readonly Sparks _flash = Celebration.Flash();
    readonly TextButton _skip = Buttons.White("btn_skip");
    /// <summary>
    /// Null until the first Reveal. It is kept so that Play and Skip can stop a run that is still
    /// going.
    /// </summary>
    Sequence? _reveal;

    public AnimatedChestWindow() : base(Frames.Bare())
    {
        _buttons = new Row(MoreButton, ButtonOk) { At = Corner.Bottom, Position = new(0, 64), Spacing = 24 };
        _skip.At = Corner.BottomRight;
        _skip.Position = new(-64, 64);
        _skip.Action = Skip;
        ButtonOk.MinSize = MoreButton.MinSize = new(280, 72);
        var veil = new Veil(Palette.Shade.Fade(0.8f)) { Inset = 0 };
        Body.Add(Frames.Dusk(), veil, _glory, _presentment, _glow, _flash, _cells, _card, _name, _buttons, _skip);
        foreach (var part in Body.Children.OfType<View>()) part.Floats = true;
    }

    /// <summary>
    /// The view is reused for the next chest, so the old sequence, card motions and cells must go
    /// before anything new starts.
    /// </summary>
    public void Play(Entity chest, string name, IReadOnlyList<AnimatedChestWindowModel.OpenedItem> items)
    {
        _reveal?.Kill();
        _card.StopMotions();
        // Loops over a copy, since destroying a cell may change Children.
        foreach (var old in _cells.Children.ToArray()) old.Destroy();
        _name.Text = name;
        _glory.Tint = chest.GetRarityColor().Fade(0.8f);
        _buttons.Active = false;
        _skip.Active = true;
        _card.Active = false;
        _glory.Opacity = 0;
        _glow.Opacity = 0;
        _presentment.Play(chest, () => Reveal(items));
        // Skip acts on the presentment, so it has to follow the presentment's Play.
        if (!IsAnimated) Skip();
    }

    /// <summary>
    /// Makes all cells first, still invisible, so that the row has its final shape before the first
    /// card needs a target. The view must be on a stage by now.
    /// </summary>
    void Reveal(IReadOnlyList<AnimatedChestWindowModel.OpenedItem> items)
    {
        _glory.FadeTo(1, 0.4f);
        _glow.FadeTo(0.8f, 0.2f);
        var cells = items.Select(MakeCell).ToList();
        // The width read next and the cell positions read by ShowCard depend on this layout.
        LayOutNow();
        // Only shrinks: a row 2225 wide gets 1780 / 2225 = 0.8, and one of 1780 or less stays at
        // 1.
        _cells.Scale = new(Math.Min(1, WidestRow / _cells.Width));
        _reveal = Stage!.Tweens.Sequence();
        // The pause covers the card's whole trip. Since all items share one card, a shorter pause
        // would take it away before it had landed.
        foreach (var (item, cell) in items.Zip(cells)) _reveal.Then(() => ShowCard(item, cell)).Pause(RiseSeconds + HoldSeconds + SettleSeconds);
        _reveal.On(this).OnComplete(End);
    }

    void ShowCard(AnimatedChestWindowModel.OpenedItem item, View cell)
    {
        _card.Show(item);
        _flash.Position = Mouth;
        _flash.Colours = [item.Got.Entity.GetRarityColor(), Colour.White];
        _flash.Burst(30);
        _card.Position = Mouth;
        _card.Scale = new(0.2f);
        _card.Active = true;
        _card.MoveTo(Top, RiseSeconds).Eased(Eases.OutBack);
        _card.ScaleTo(1, RiseSeconds).Eased(Eases.OutBack);
        // Waits 0.85 seconds, the rise and the hold. The target is read when the card appears, not
        // when it sets off.
        _card.MoveToScreen(cell.ScreenBounds.Centre, SettleSeconds).After(RiseSeconds + HoldSeconds);
        // Shrinking lasts as long as the flight, so its completion can swap the card for the cell
        // on arrival.
        _card.ScaleTo(0.3f, SettleSeconds).After(RiseSeconds + HoldSeconds).OnComplete(() =>
        {
            _card.Active = false;
            cell.Opacity = 1;
            cell.Scale = new(1.15f);
            cell.ScaleTo(1, 0.2f);
        });
    }

    void Skip()
    {
        _presentment.Skip();
        // Comes after the presentment's Skip, so that a sequence started by its callback would be
        // stopped too.
        _reveal?.Kill();
        End();
    }

    /// <summary>
    /// Must give the same final state from any moment. Cells whose card never landed are still at
    /// opacity 0, so every cell is made visible here.
    /// </summary>
    void End()
    {
        _card.StopMotions();
        _card.Active = false;
        _skip.Active = false;
        _buttons.Active = true;
        _buttons.Opacity = 0;
        foreach (var cell in _cells.Children.OfType<View>()) cell.Opacity = 1;
        _buttons.FadeTo(1, 0.3f);
    }

    /// <summary>
    /// The box takes the enlarged size, so the row reserves room for the scaled cell. ShowCard
    /// animates the box's scale and leaves the cell's own 1.25 alone.
    /// </summary>
    View MakeCell(AnimatedChestWindowModel.OpenedItem item)
    {
        var cell = new ItemCell { Scale = new(CellScale) };
        new ItemBinder().Setup(item.Cell, cell).Bind();
        return _cells.Add(new Box(cell) { Size = cell.Size * CellScale, Opacity = 0 });
    }

    /// <summary>One thing in full size.</summary>
    sealed class OpenedCard : Column
    {
        readonly Spinner _rays = new(Lights.Glory) { Size = new(620), Speed = -30 };
        readonly Image _icon = new() { Size = new(200) };
        readonly Label _name = new("", Bars.Text(46)), _rarity = new("", Bars.Text(30));

        public OpenedCard()
        {
            Floats = true;
            Align = Corner.Top;
            Spacing = 4;
            _rays.At = Corner.Top;
            _rays.Pivot = Corner.Middle;
            _rays.Position = new(0, -100);
            Add(_rays, _icon, _name, _rarity);
        }

        public void Show(AnimatedChestWindowModel.OpenedItem item)
        {
            var colour = item.Got.Entity.GetRarityColor();
            _icon.Picture = item.Cell.Icon.Value;
            _rays.Tint = colour;
            _rarity.Tint = colour.Mix(Colour.White, 0.5f);
            // A count of 3 gives "3 × name", a count of 1 the name alone, and a missing name an
            // empty text.
            _name.Text = item.Got.Count > 1 ? $"{item.Got.Count} × {item.Cell.Name.Value}" : item.Cell.Name.Value ?? "";
            _rarity.Text = item.Rarity;
        }
    }
}

/// <summary>
/// Chest and Name need no binder of their own, because they are fixed in the model's constructor
/// and read whenever Play is called.
/// </summary>
public sealed class AnimatedChestWindowViewModel : ZCViewBinder<AnimatedChestWindowModel, AnimatedChestWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new UiViewButtonBinder().Setup(Model.ButtonOk, View.ButtonOk),
        new UiViewButtonBinder().Setup(Model.MoreButton, View.MoreButton),
        new BoolBinder(Model.MoreButtonVisible, View.MoreButton),
        new ValueBinder<IReadOnlyList<AnimatedChestWindowModel.OpenedItem>>(Model.Items, items => View.Play(Model.Chest, Model.Name, items)),
    ];
}
