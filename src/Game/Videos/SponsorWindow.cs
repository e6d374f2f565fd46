namespace Ostrevia.Game;

/// <param name="OnEnd">is called at the end; the argument says whether the player has watched the whole video</param>
public sealed record SponsorCard(Entity Sponsor, Action<bool> OnEnd);

public sealed class SponsorWindowModel(SponsorCard card, ITimeService time, ILocalizationService texts) : WindowModel, ISubscribing
{
    public const float Seconds = 5;

    public Picture? Poster => card.Sponsor.GetPicture();
    public string Name => card.Sponsor.LocalizeName(texts);
    public string Slogan => card.Sponsor.LocalizeDescription(texts);
    public ObservableFloat Watched { get; } = new();

    public void Subscribe() => time.OnFrameUpdate += Play;

    public void Unsubscribe()
    {
        time.OnFrameUpdate -= Play;
        card.OnEnd(Watched.Value >= Seconds);
    }

    void Play(float seconds)
    {
        Watched.Value = Math.Min(Watched.Value + seconds, Seconds);
        if (Watched.Value >= Seconds) CloseWindow();
    }
}

/// <summary>
/// Shows a poster of a shop, a ring that empties as time passes, and a button to give up. The window lies above the wait screen.
/// </summary>
public sealed class SponsorWindow : WindowView
{
    public readonly Image Poster = new() { Size = new(720, 400) };
    public readonly Label SponsorName = Labels.Heading(align: TextAlign.Centre);
    public readonly Label Slogan = Labels.Second(align: TextAlign.Centre);
    public readonly Image Ring = new(Signs.Timer) { Size = new(Signs.Disc) };
    public readonly Label SecondsLeft = Labels.Value(align: TextAlign.Centre);
    public readonly TextButton Cancel = Buttons.White(GameConst.BTN_CANCEL);

    public SponsorWindow() : base(Frames.Popup("caption_sponsor"))
    {
        Order = LayerOrder.Dialog;

        // A tap beside the window does the same as the cross, unless the cross is hidden. So it is hidden here: such a tap would cost the
        // player his reward.
        CloseButton.Active = false;
        var note = Labels.Body("text_sponsor_reward");
        note.Grow = 1;
        Cancel.Width = 180;
        var foot = new Row(new Box(Ring, SecondsLeft), note, Cancel) { Surface = Backgrounds.Well(), Padding = new(16, 10), Spacing = 20 };
        Body.Add(Poster, new Column(SponsorName, Slogan) { Spacing = 6, Stretch = true }, foot);
    }

    public override bool HasOwnOrder => true;
}

public sealed class SponsorWindowViewModel : ZCViewBinder<SponsorWindowModel, SponsorWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Poster.Picture = Model.Poster is { } shop ? Scenery.Of(shop, SkyColour.Rose) : null;
        View.SponsorName.Text = Model.Name;
        View.Slogan.Text = Model.Slogan;
        return
        [
            new FloatBinder(Model.Watched, ShowTime),
            new ButtonBinder(View.Cancel, Model.CloseReceiver),
        ];
    }

    void ShowTime(float watched)
    {
        float left = SponsorWindowModel.Seconds - watched;
        View.Ring.Fill = Fill.Ring(left / SponsorWindowModel.Seconds);
        View.SecondsLeft.Text = $"{MathF.Ceiling(left)}";
    }
}
