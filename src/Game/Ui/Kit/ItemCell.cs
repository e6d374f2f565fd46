/*
 * Carries one item from the game's data to a small card on the screen. Setup reads an entity into
 * observable values, ItemBinder hands each of them to the setter of the same purpose in ItemCell,
 * and taps on the cell go to the model's info button. The cell's own setters can't be read back,
 * so the model is the place to look up what is shown.
 */
namespace Ostrevia.Game;

/// <summary>Something that the player has, gets or needs. Its info button explains it: a chest by what is in it, all else by a hint.</summary>
public sealed class ItemModel
{
    public ObservableString Name { get; } = new();
    public ObservableString Count { get; } = new();
    public ObservableSprite Icon { get; } = new();
    public ObservableValue<RarityType> Rarity { get; } = new(RarityType.Usual);

    /// <summary>Those that a vehicle can have. It comes with the first of them.</summary>
    public ObservableInt Stars { get; } = new();

    public UIViewButtonReceiver InfoButton { get; } = new();

    /// <summary>
    /// The name is localized once, during this call. The model itself is returned, so that creating
    /// and filling it fit in one expression.
    /// </summary>
    public ItemModel Setup(Entity entity, int count, ILocalizationService texts, IMessageService messages)
    {
        Icon.Value = entity.GetPicture();
        Rarity.Value = entity.GetRarity();
        Name.Value = entity.LocalizeName(texts);
        Count.Value = $"{count}";
        // Without a transport behaviour the count is 0, which also clears the stars of an entity
        // set up earlier.
        Stars.Value = entity.Get<Behavior.Transport>()?.Stars ?? 0;
        InfoButton.Setup(button =>
        {
            if (entity.HasTag(GameConst.CHEST_TAG_ID)) messages.SendMessage(new ChestPreviewWindow(entity, IsPreview: true));
            else messages.SendMessage(new ItemHintPopupMessage(entity, button.ScreenBounds));
        });
        return this;
    }
}

/// <summary>An item on a frame in the colour of its rarity, with its count at a corner. One alone needs no count.</summary>
public sealed class ItemCell : Button
{
    const float Wide = 132, Edge = 8, PictureHeight = 110, NameHeight = 42;

    readonly Image _ring = new(Backgrounds.Ring(22)) { KeepsProportions = false, Inset = 0, Active = false };
    readonly Image _back = new() { KeepsProportions = false, At = Corner.Top, Position = new(0, -Edge), Size = new(Wide - 2 * Edge, PictureHeight) };
    readonly Image _icon = new() { At = Corner.Top, Position = new(0, -20), Size = new(86) };
    readonly Image _tab = new() { At = Corner.Top, Height = 15 };
    readonly Label _count = new("", new(22, TextWeight.Black) { Colour = Colour.White, Wraps = false });
    /// <summary>
    /// Made in the constructor, because a field initializer can't refer to another instance field
    /// such as the label inside it.
    /// </summary>
    readonly Box _pill;
    readonly Stars _stars = new(24) { At = Corner.Bottom };
    readonly Label _name = new("", new(19, TextWeight.Black) { LineHeight = 1.05f, Align = TextAlign.Centre }) { Inset = new(10, PictureHeight + Edge, 10, 6) };

    public ItemCell(bool hasName = true)
    {
        // 110 + 2 * 8 gives a height of 126, and the name adds 42 to make 168.
        Size = new(Wide, PictureHeight + 2 * Edge + (hasName ? NameHeight : 0));
        _name.Active = hasName;
        _pill = new Box(_count)
        {
            Surface = Marks.Count,
            At = Corner.TopRight,
            Position = new(-Edge, 26 - PictureHeight),
            Height = 30,
            MinSize = new(40, 30),
            Padding = new(9, 0),
        };
        // Needs the size set above. The result is 50 with a name and 8 without, so the stars keep
        // to the picture's lower edge in both cases.
        _stars.Position = new(0, Height - PictureHeight - Edge);
        Add(_ring, _back, _icon, _tab, _pill, _stars, _name);
        Rarity = RarityType.Usual;
        Stars = 0;
    }

    public RarityType Rarity
    {
        set
        {
            // The cast carries over the number, not the name, so both enums must keep matching
            // values.
            var rarity = (Rarity)value;
            Surface = Cards.Frame(rarity);
            _back.Picture = Cards.Back(rarity, rays: false);
            _tab.Picture = Cards.Tab(rarity);
        }
    }

    public Picture? Icon { set => _icon.ShowOrHide(value); }
    public string Caption { set => _name.Text = value; }

    public string Count
    {
        set
        {
            _count.Text = value;
            // "0" and "12" show the pill; only an empty text and "1" hide it.
            _pill.Active = value is not ("" or "1");
        }
    }

    public int Stars
    {
        set
        {
            _stars.ShowFirst(value);
            _stars.Count = 1;
        }
    }

    protected override void StateChanged() => _ring.Active = State is ControlState.Hovered;
}

public sealed class ItemBinder : ZCViewBinder<ItemModel, ItemCell>
{
    /// <summary>
    /// A null name or count becomes an empty text, which for the count also hides the pill.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ButtonBinder(View, Model.InfoButton),
        new ValueBinder<string?>(Model.Name, name => View.Caption = name ?? ""),
        new ValueBinder<string?>(Model.Count, count => View.Count = count ?? ""),
        new ValueBinder<Picture?>(Model.Icon, icon => View.Icon = icon),
        new ValueBinder<RarityType>(Model.Rarity, rarity => View.Rarity = rarity),
        new IntBinder(Model.Stars, stars => View.Stars = stars),
    ];
}
