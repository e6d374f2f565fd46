/*
 * Describes chest cards as data and draws them. The factory starts each card from a common base
 * and adds what its kind needs: a count and opening buttons, a price, or a lock. The view's binder
 * draws the finished model and then connects the indicator, the highlight and the place for the
 * arrow. Button actions send messages, start a purchase, or close the window and redirect the
 * player.
 */
using System.Numerics;

namespace Ostrevia.Game;

public sealed record ChestSlotButton(ButtonColour Colour, string Text, Action OnClick)
{
    public Picture? Icon { get; init; }
    public Picture? RightIcon { get; init; }
}

/// <summary>The texts and buttons of a chest's card.</summary>
public sealed record ChestSlotModel(Entity Chest, string Name, string Rarity, string Description)
{
    /// <summary>Further information, such as the event that brings the chest.</summary>
    public string ExtraText { get; init; } = "";

    /// <summary>
    /// Set only for chests that the player owns; on other cards it stays 0, and the view hides the
    /// number.
    /// </summary>
    public int Count { get; init; }

    /// <summary>What the player has to reach or to wait for before he can get the chest. Null when the chest is available.</summary>
    public string? LockText { get; init; }

    public IReadOnlyList<ChestSlotButton> Buttons { get; init; } = [];

    /// <summary>Whether the player was sent to this chest.</summary>
    public bool IsFocused { get; init; }

    public IndicatorModel? Indicator { get; init; }

    /// <summary>
    /// The place of the card's first button, at which an arrow can point. If the card has no button, this is the place of the whole card.
    /// </summary>
    public UiViewRectTransformProvider ButtonRectTransform { get; } = new();

    public required Action ShowContents { get; init; }
}

/// <summary>
/// Creates the three kinds of cards: for chests that the player has, for chests that the shop offers, and for chests that an event will bring.
/// </summary>
public sealed class ChestSlots(
    IWindowServicesContainer services,
    IDb db,
    IInventoryService inventory,
    IGameConditionsService conditions,
    ChestOpenerModel opener,
    IRedirectSystem redirects,
    IIndicatorUISystem indicators,
    Action closeWindow)
{
    const int MostAtOnce = 10;
    const string COLOR_INLINE_VALUES = "#FDDB0D", ChestDescription = "chest_desc";

    ILocalizationService Texts => services.LocalizationService;

    /// <summary>
    /// Offers to open one chest or as many as possible, up to ten. With 1 chest there is a single
    /// button, with 4 there are x1 and x4, and with 25 there are x1 and x10.
    /// </summary>
    public ChestSlotModel MyChestSlot(Entity chest)
    {
        int count = inventory.GetItemCount(chest), atOnce = Math.Min(count, MostAtOnce);
        return Slot(chest) with
        {
            Count = count,
            Buttons = atOnce > 1 ? [Open(1), Open(atOnce)] : [Open(1)],
            Indicator = indicators.GetModel(IndicatorID.ForChest(chest.Id)),
        };

        ChestSlotButton Open(int some) => new(
            ButtonColour.Blue,
            $"{Texts.Localize("btn_open")} <color={COLOR_INLINE_VALUES}>x{some}</color>",
            () => services.MessageService.SendMessage(new ChestOpenWindow(chest, some)));
    }

    public ChestSlotModel GetChestSlot(StorePage.StorePageItem offer)
    {
        var chest = offer.GoodsGameItem;
        // Only the first unmet condition is named on the card. A locked card gets no buttons, so
        // it can neither be bought nor searched for from here.
        if (conditions.GetUnreachedAccessibilityConditions(chest) is [var unmet, ..]) return Slot(chest) with { LockText = unmet.LocalizeLock(db, Texts) };

        var buttons = new List<ChestSlotButton>();
        // An offer with a count of zero gets no button for buying. The two checks are independent,
        // so a card can have both buttons, one or none.
        if (offer.Count != 0)
            buttons.Add(new(offer.CurrencyGameItem.GetPriceColour(), Texts.LocalizeCount(offer.Count), Buy) { Icon = offer.CurrencyGameItem.GetPicture() });
        if (chest.HasBehaviour<DroppableMetaBeh>())
            buttons.Add(new(ButtonColour.Blue, Texts.Localize(GameConst.BTN_SHOW_ME), Find) { RightIcon = Assets.Picture(GameConst.FORWARD_ARROW_ICON) });
        return Slot(chest) with { Buttons = buttons };

        // The purchased chest is opened at once: the callback runs after the opener has added it
        // to the inventory.
        void Buy() => opener.Buy(offer, () => services.MessageService.SendMessage(new ChestOpenWindow(chest, 1)));

        void Find()
        {
            closeWindow();
            redirects.FindChest(chest);
        }
    }

    /// <summary>Creates the card of a chest that an event will bring.</summary>
    public ChestSlotModel SoonChestSlot(Entity chest)
    {
        var slot = Slot(chest);
        // The text about the event moves to the place of the lock, so that it is not shown twice.
        // A chest without such a text gets an empty lock text, which still counts as locked
        // because only null means available.
        return slot with { ExtraText = "", LockText = slot.ExtraText };
    }

    /// <summary>
    /// The common base of all cards, which the callers copy with their own additions. The extra
    /// text comes from the chest's line with the key "chest_desc" and is empty if there is none. A
    /// tap on the card opens a mere preview, without a button to open or buy.
    /// </summary>
    ChestSlotModel Slot(Entity chest) => new(chest, chest.LocalizeName(Texts), chest.LocalizeRarity(Texts), chest.LocalizeDescription(Texts))
    {
        ExtraText = chest.Get<LocalizeKeyContainerMetaBeh>()?.Items.Find(item => item.ObjectKey == ChestDescription) is { } line
            ? Texts.Localize(line.LocalizeKey)
            : "",
        ShowContents = () => services.MessageService.SendMessage(new ChestPreviewWindow(chest, IsPreview: true)),
    };
}

public sealed class ChestSlotView : Ticket
{
    public static readonly Vector2 CardSize = new(420, 676);

    const float PictureHeight = 258, ButtonHeight = 66;

    readonly Image _chest = new() { Size = new(214) };
    readonly Label _rarity = new("", Bars.Text(26)) { At = Corner.BottomLeft, Position = new(18, 12) };
    readonly Label _count = new("", new(26, TextWeight.Black) { Colour = Colour.White, Wraps = false });
    readonly Box _pill;
    readonly Label _name = Labels.Heading(align: TextAlign.Centre);
    readonly Label _description = Labels.Second(align: TextAlign.Centre);
    readonly Label _extra = Labels.Body(align: TextAlign.Centre);
    readonly IndicatorView _indicator = new() { At = Corner.TopLeft, Position = new(12, -12) };
    readonly UIAnimationShine _highlight;

    /// <summary>
    /// The last argument comes to 198: two buttons of 66 each, and 66 more for the space around
    /// them.
    /// </summary>
    public ChestSlotView() : base(CardSize, PictureHeight, 2 * ButtonHeight + 66)
    {
        _pill = new Box(_count)
        {
            Surface = Marks.Count,
            At = Corner.BottomRight,
            Position = new(-14, 14),
            Height = 42,
            MinSize = new(56, 42),
            Padding = new(14, 0),
        };
        _highlight = new(this);
        // The sign ignores taps, so they reach the card, whose own action shows the contents.
        var info = new Image(Marks.Info) { At = Corner.TopRight, Position = new(-12), Size = new(38), TakesTaps = false };
        Picture.Add(_chest, _rarity, _pill, info, _indicator);
        Face.Add(_name, _description, _extra);
        HasSound = true;
    }

    /// <summary>
    /// Sets each part anew, including those that are hidden, so nothing of an earlier model remains
    /// when the card is shown again.
    /// </summary>
    void Show(ChestSlotModel slot)
    {
        _indicator.Active = slot.Indicator is not null;
        _name.Text = slot.Name;
        _description.Text = slot.Description;
        _rarity.Text = slot.Rarity;
        _count.Text = $"{slot.Count}";
        // A single chest needs no number, so the pill appears from two upwards.
        _pill.Active = slot.Count > 1;
        Action = slot.ShowContents;
        _extra.ShowOrHide(slot.ExtraText);
        Picture.Picture = Cards.Back((Rarity)slot.Chest.GetRarity());
        _chest.Picture = slot.Chest.GetPicture();
        // A lock outweighs the focus: a locked card keeps its locked look even when the player was
        // sent to it.
        Look = slot.LockText is not null ? TicketState.Locked : slot.IsFocused ? TicketState.Hovered : TicketState.Normal;
        _chest.Opacity = slot.LockText is null ? 1 : 0.5f;

        // Without this, the buttons and lock of an earlier model would pile up under the new ones.
        // The copy keeps the loop independent of changes to the children.
        foreach (var old in Stub.Children.ToArray()) old.Destroy();
        if (slot.LockText is not null)
        {
            Stub.Add(new Box(new Image(Assets.Picture("thing_lock")) { Size = new(60) }));
            Stub.Add(new Label(slot.LockText, _extra.Style));
        }

        foreach (var button in slot.Buttons)
        {
            Stub.Add(new TextButton(button.Colour, height: ButtonHeight)
            {
                Text = button.Text,
                Icon = button.Icon,
                RightIcon = button.RightIcon,
                Action = button.OnClick,
            });
        }
    }

    public sealed class ViewModel : ZCViewBinder<ChestSlotModel, ChestSlotView>
    {
        protected override IReadOnlyList<IZCBinder> CreateBinders()
        {
            // The card must be drawn before the binders are made, because the last one looks for
            // the first button in the stub. On a card without buttons, it takes the whole card
            // instead.
            View.Show(Model);
            return
            [
                new IndicatorViewBinder(Model.Indicator, View._indicator),
                new AnimatedWhileBinder(new ObservableBool(Model.IsFocused), View._highlight),
                new UiViewRectTransformBinder(Model.ButtonRectTransform, View.Stub.Find<TextButton>() ?? (View)View),
            ];
        }
    }
}
