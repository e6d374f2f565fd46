using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Shows a building, a vehicle, a chest or a boost on a large card.</summary>
public sealed class ShopCardBigView : ShopCardView
{
    const float RoomForParameters = 246, ParameterHeight = 50, ParameterGap = 6;

    /// <summary>
    /// The height of the name, in points. It stays the same when a long name is drawn smaller. So the lines below the name are level with the
    /// lines on the neighbouring cards.
    /// </summary>
    const float NameHeight = 34;

    const int MostParametersWithDescription = 2;

    static readonly Vector2 CardSize = new(356, 784);
    static readonly TextStyle NameStyle = new(29, TextWeight.Black) { Align = TextAlign.Centre, Wraps = false, LineHeight = 1.15f };
    static readonly TextStyle DescriptionStyle = new(21, TextWeight.Bold) { Colour = Palette.SecondInk, Align = TextAlign.Centre, LineHeight = 1.15f };
    static readonly Colour InShadow = new("8593AD");

    public static readonly CardKind<CardData> Kind = BoundCards.Kind<CardData, ShopCardModel, ShopCardBigView, ShopCardBigViewModel>(CardSize, () => new());

    public readonly VideoButton Video = new(colour: ButtonColour.Orange) { Grow = 1 };

    readonly Label _subtitle = Labels.Second(align: TextAlign.Centre);
    readonly Label _description = new("", DescriptionStyle) { Grow = 1 };
    readonly Stars _stars = new(30);
    readonly PoolViewProvider<Fact> _parameters = new(new Column { Spacing = ParameterGap, Stretch = true }, CreateParameterRow);
    readonly Box _allBuilt;
    readonly Label _limits = new("", OnPicture);
    readonly Row _limitsPill;
    readonly Image _padlock = new(Assets.Picture("thing_lock")) { At = Corner.Middle, Position = new(0, 14), Size = new(104) };
    readonly Label _reasonOnPicture = new("", OnPicture with { Size = 20, Wraps = true, Align = TextAlign.Centre, LineHeight = 1.1f });
    readonly Box _reasonPlate;
    readonly Label _reasonOnStub = new("", new(25, TextWeight.Black) { Colour = Palette.SecondInk, Align = TextAlign.Centre, LineHeight = 1.1f }) { Grow = 1 };
    readonly TextButton _sell = Buttons.Red(GameConst.BTN_SELL);
    readonly Row _buttons;

    ShopCardBigView() : base(CardSize, pictureHeight: 300, stubHeight: 124, new("", NameStyle) { Height = NameHeight }, Buttons.Blue())
    {
        var home = new Image(Assets.Picture("symbol_home")) { Size = new(24), Tint = Palette.Amber };
        _limitsPill = new Row(home, _limits)
        {
            Surface = Marks.Count, At = Corner.TopLeft, Position = new(10, -10), Height = 38, Padding = new(12, 0, 16, 0), Spacing = 8,
        };
        _reasonPlate = new Box(_reasonOnPicture)
        {
            Surface = Backgrounds.Plate(18), At = Corner.Bottom, Position = new(0, 10), Width = 316, Padding = new(12, 9), Stretch = true,
        };
        OverPicture.Add(_padlock, _limitsPill, _reasonPlate);

        var tick = new Box(new Image(Assets.Picture("symbol_check")) { Size = new(64) }) { Surface = Marks.GreenBadge, Size = new(116) };
        _allBuilt = new Box(tick) { Grow = 1 };
        Face.Spacing = 6;
        Face.Add(_subtitle, new Box(_stars), _parameters.Parent, _description, _allBuilt);

        BuyButton.Grow = 1;
        BuyButton.Padding = _sell.Padding = new(12, 0, 12, 6);
        _sell.Width = 120;
        _sell.MinSize = new(120, 72);
        _sell.Action = () => Content?.OnSell?.Invoke();
        _buttons = new Row(_sell, BuyButton, Video, _reasonOnStub) { Spacing = 14, Height = 72 };
        Stub.Add(_buttons);
    }

    public override View ButtonPlace => _buttons;

    protected override void Show(CardContent card)
    {
        base.Show(card);
        Look = card.IsLocked ? TicketState.Locked : TicketState.Normal;
        Picture.Tint = card.IsLocked ? InShadow : Colour.White;
        _padlock.Active = card.IsLocked;
        _subtitle.ShowOrHide(card.Subtitle);
        _description.ShowOrHide(card.Parameters.Count > MostParametersWithDescription ? "" : card.Description);
        _stars.Parent!.Active = card.Stars > 0;
        _stars.ShowFirst(card.Stars);
        _stars.Count = 1;
        _sell.Active = card.OnSell is not null;
        Video.Active = card.OffersVideo;
        ShowLimits(card.Limits, card.NamesLimitOfOne);

        // When the city has all buildings of this kind, a large tick stands in the place of the properties.
        _allBuilt.Active = card.Limits is { IsReached: true };
        ShowParameters(_allBuilt.Active ? [] : card.Parameters);

        // The reason why the card is locked stands in the place of the button. If there is a button nevertheless, the reason lies on the
        // picture.
        bool hasButton = card.BuyButton is not null;
        _reasonOnStub.ShowOrHide(hasButton ? "" : card.LockedText);
        _reasonOnPicture.Text = card.LockedText;
        _reasonPlate.Active = hasButton && card.LockedText != "";
    }

    void ShowLimits(BuildingLimits? limits, bool namesLimitOfOne)
    {
        _limitsPill.Active = limits is not null && (namesLimitOfOne || limits.Most > 1);
        if (limits is null) return;
        string built = limits.IsReached ? $"<color=#FFAA00>{limits.Built}</color>" : limits.Built.ToString();
        _limits.Text = $"{built}<size=-5>/{limits.Most}</size>";
    }

    /// <summary>Creates a line for a property. The card is narrow, so the caption may take two lines.</summary>
    static Fact CreateParameterRow()
    {
        var row = new Fact();
        row.Caption.Style = row.Caption.Style with { Size = 20, Wraps = true, LineHeight = 1 };
        return row;
    }

    /// <summary>Shows the properties. If there are many, their lines are less high, so that all of them fit above the stub.</summary>
    void ShowParameters(IReadOnlyList<ParametersData> lines)
    {
        while (_parameters.Cards.Count > lines.Count) _parameters.ReturnView(_parameters.Cards[^1]);
        while (_parameters.Cards.Count < lines.Count) _parameters.GetView();
        for (int i = 0; i < lines.Count; i++)
        {
            var row = _parameters.Cards[i];
            row.Height = Math.Min(ParameterHeight, MathF.Floor((RoomForParameters + ParameterGap) / lines.Count - ParameterGap));
            row.Caption.MaxSize = new(float.PositiveInfinity, row.Height);
            row.Show(lines[i]);
        }
    }
}

public sealed class ShopCardBigViewModel : ShopCardViewModel<ShopCardBigView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
        Model.Video is { } video ? [.. base.CreateBinders(), new VideoButtonViewModel().Setup(video, View.Video)] : base.CreateBinders();
}
