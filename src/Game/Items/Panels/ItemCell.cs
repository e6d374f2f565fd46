namespace Ostrevia.Game;

/// <summary>
/// The model of an item that the player has, gets or needs. Its info button explains a chest by its contents, and most other things by a hint.
/// </summary>
public sealed class ItemModel
{
    public ObservableString Name { get; } = new();
    public ObservableString Count { get; } = new();
    public ObservableSprite Icon { get; } = new();
    public ObservableValue<RarityType> Rarity { get; } = new(RarityType.Usual);

    /// <summary>How many stars a vehicle can have. A new vehicle has one star.</summary>
    public ObservableInt Stars { get; } = new();

    public UIViewButtonReceiver InfoButton { get; } = new();
    public ObservableBool HasInfoSign { get; } = new();

    public ItemModel Setup(Entity entity, int count, ILocalizationService texts, IMessageService messages)
    {
        Icon.Value = entity.GetPicture();
        Rarity.Value = entity.GetRarity();
        Name.Value = entity.LocalizeName(texts);
        Count.Value = texts.LocalizeCount(count);
        Stars.Value = entity.Get<Behavior.Transport>()?.Stars ?? 0;
        InfoButton.Setup(button => messages.Explain(entity, button));
        return this;
    }

    /// <summary>
    /// Sets the model up for an item that the player can win. If the item is a building, the info button opens a window about it.
    /// </summary>
    public ItemModel SetupPrize(Entity entity, int count, ILocalizationService texts, IMessageService messages)
    {
        Setup(entity, count, texts, messages);
        InfoButton.Setup(button => messages.ExplainPrize(entity, button));
        return this;
    }
}

/// <summary>
/// Shows an item on a frame in the colour of its rarity, with its count at a corner. A count of 1 is hidden, unless <see cref="CountsOne"/> is
/// set.
/// </summary>
public sealed class ItemCell : Button
{
    const float Wide = 132, Edge = 8, PictureHeight = 110, NameHeight = 42;

    readonly Image _ring = new(Backgrounds.Ring(22)) { KeepsProportions = false, Inset = 0, Active = false };
    readonly Image _back, _icon, _tab, _info;
    readonly Label _count, _name;
    readonly Box _pill;
    readonly Stars _stars;

    /// <param name="zoom">how many times as large as usual the cell is</param>
    public ItemCell(bool hasName = true, float zoom = 1)
    {
        float edge = Edge * zoom;
        float picture = PictureHeight * zoom;
        float textZoom = (1 + zoom) / 2;
        Size = new(Wide * zoom, picture + 2 * edge + (hasName ? NameHeight * zoom : 0));
        _back = new Image { KeepsProportions = false, At = Corner.Top, Position = new(0, -edge), Size = new(Width - 2 * edge, picture) };
        _icon = new Image { At = Corner.Top, Position = new(0, -20 * zoom), Size = new(86 * zoom) };
        _tab = new Image { At = Corner.Top, Height = 15 * textZoom };
        _count = new Label("", new(22 * textZoom, TextWeight.Black) { Colour = Colour.White, Wraps = false });
        _name = new Label("", new(19 * textZoom, TextWeight.Black) { LineHeight = 1.05f, Align = TextAlign.Centre })
        {
            Inset = new(10 * zoom, picture + edge, 10 * zoom, 6 * zoom),
            Active = hasName,
        };
        _pill = new Box(_count)
        {
            Surface = Marks.Count,
            At = Corner.TopRight,
            Position = new(-edge, 26 * textZoom - picture),
            Height = 30 * textZoom,
            MinSize = new(40 * textZoom, 30 * textZoom),
            Padding = new(9 * textZoom, 0),
        };
        _info = new Image(Marks.Info)
        {
            At = Corner.TopRight, Position = new(-10 * zoom), Size = new(26 * textZoom), TakesTaps = false, Active = false,
        };
        _stars = new Stars(24 * textZoom) { At = Corner.Bottom, Position = new(0, Height - picture - edge) };
        Add(_ring, _back, _icon, _tab, _pill, _info, _stars, _name);
        Rarity = RarityType.Usual;
        Stars = 0;
    }

    public RarityType Rarity
    {
        set
        {
            var rarity = (Rarity)value;
            Surface = Cards.Frame(rarity);
            _back.Picture = Cards.Back(rarity, rays: false);
            _tab.Picture = Cards.Tab(rarity);
        }
    }

    public Picture? Icon { set => _icon.ShowOrHide(value); }
    public string Caption { set => _name.Text = value; }

    /// <summary>The colour of the name. Null means the usual one.</summary>
    public Colour? NameTint { set => _name.Tint = value; }

    /// <summary>Whether a count of 1 is shown, too. Lists in which some counts may be 0 need this, so that each cell shows a number.</summary>
    public bool CountsOne { get; init; }

    /// <summary>Whether a sign tells that a tap explains the item.</summary>
    public bool HasInfoSign { set => _info.Active = value; }

    public string Count
    {
        set
        {
            _count.Text = value;
            _pill.Active = value != "" && (value != "1" || CountsOne);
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
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ButtonBinder(View, Model.InfoButton),
        new ValueBinder<string?>(Model.Name, name => View.Caption = name ?? ""),
        new ValueBinder<string?>(Model.Count, count => View.Count = count ?? ""),
        new ValueBinder<Picture?>(Model.Icon, icon => View.Icon = icon),
        new ValueBinder<RarityType>(Model.Rarity, rarity => View.Rarity = rarity),
        new IntBinder(Model.Stars, stars => View.Stars = stars),
        new ValueBinder<bool>(Model.HasInfoSign, hasSign => View.HasInfoSign = hasSign),
    ];
}
