namespace Ostrevia.Game;

/// <summary>One gift, letter or prize in the mail. When something about it changes, a new model is created.</summary>
/// <param name="Icon">the key of the white picture on the coloured edge</param>
public sealed record MailMessageModel(IMessageInfo Entry, Colour Colour, string Icon, string Title, string Description)
{
    /// <summary>The friend who has sent the gift. Null for a letter and for a prize.</summary>
    public PersonModel? Sender { get; init; }

    /// <summary>The picture of the destination or building in whose rating the prize was won. Null for a gift and for a letter.</summary>
    public Picture? Subject { get; init; }

    public string Place { get; init; } = "";

    /// <summary>Whether there is something to collect.</summary>
    public bool HasBox { get; init; }

    /// <summary>The time until the message disappears. Null for a message that stays.</summary>
    public Countdown? Timer { get; init; }

    public UIViewButtonReceiver Box { get; } = new();
    public UIViewButtonReceiver CollectButton { get; } = new();
    public ObservableBool IsCollecting { get; } = new();

    /// <summary>
    /// Whether the card of another model would look the same. The sender's name may come later than the gift, and the gift grows with the
    /// player's loyalty.
    /// </summary>
    public bool LooksLike(MailMessageModel other) => Entry.Equals(other.Entry) && Sender == other.Sender && Description == other.Description;
}

public sealed class MailMessageViewComponent : Row
{
    public readonly Button Box = new(new Image(Assets.Picture(PossibleRewardsModel.BoxIcon)) { Size = new(84) })
    {
        Surface = Backgrounds.Well(22),
        Size = new(112),
    };

    public readonly Label Timer = Labels.Value();
    public readonly TextButton CollectButton = Buttons.Blue("btn_collect");

    readonly Image _edge = new(Marks.Patch) { KeepsProportions = false, Inset = 0 };
    readonly Image _icon = new() { Size = new(60), At = Corner.Middle };
    readonly PersonView _sender = new() { Width = 440 };
    readonly Image _subject = new() { Size = new(112) };
    readonly Label _title = Labels.Heading();
    readonly Label _description = Labels.Body();
    readonly Label _place = new("", new(36, TextWeight.Black) { Colour = Colour.White, Outline = Palette.Deep, OutlineWidth = 7, Wraps = false });
    readonly LoadingWheel _wheel = new(56) { At = Corner.Middle, Floats = true, Active = false };
    readonly Row _clock, _reward;

    public MailMessageViewComponent()
    {
        Surface = Backgrounds.Paper(30);
        Height = 166;
        Padding = new(14, 14, 32, 14);
        Spacing = 28;
        var edge = new View { Size = new(112, 138) };
        edge.Add(_edge, _icon);
        CollectButton.Width = 240;
        CollectButton.Add(_wheel);
        _clock = new(new Image(Assets.Picture(ShieldIconKeys.Timer)) { Size = new(40) }, Timer) { Spacing = 8 };
        _reward = new(_clock, Box, CollectButton) { Spacing = 28, Width = 590, Align = Corner.Right };
        Add(edge, _sender, _subject, new Column(_title, _description) { Spacing = 4, Stretch = true, Grow = 1 }, _place, _reward);
    }

    public IMessageInfo? Entry { get; private set; }

    public void Show(MailMessageModel card)
    {
        Entry = card.Entry;
        _edge.Tint = card.Colour;
        _icon.Picture = Assets.Picture(card.Icon);
        _sender.Active = card.Sender is not null;
        if (card.Sender is not null) _sender.Show(card.Sender);
        _subject.ShowOrHide(card.Subject);
        _title.Text = card.Title;
        _description.Text = card.Description;
        _place.ShowOrHide(card.Place);
        _place.Tint = card.Colour;
        _reward.Active = card.HasBox;
        _clock.Active = card.Timer is not null;
    }

    public void ShowCollecting(bool isCollecting)
    {
        CollectButton.Enabled = !isCollecting;
        _wheel.Active = isCollecting;
    }
}

public sealed class MailMessageViewModel : ZCViewBinder<MailMessageModel, MailMessageViewComponent>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        List<IZCBinder> binders =
        [
            new ButtonBinder(View.Box, Model.Box),
            new ButtonBinder(View.CollectButton, Model.CollectButton),
            new ValueBinder<bool>(Model.IsCollecting, View.ShowCollecting),
        ];
        if (Model.Timer is not null) binders.Add(new CountdownBinder().Setup(Model.Timer, View.Timer));
        return binders;
    }
}
