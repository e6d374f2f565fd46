namespace Ostrevia.Game;

/// <summary>
/// A button that offers a video. The button can also be tapped while there is no video: the video service then tells the player why.
/// </summary>
/// <param name="onWatched">pays the reward</param>
public sealed class VideoButtonModel(VideoRequest request, Action onWatched, IADSButtonProvider videos, ITimeService time, ILocalizationService texts)
    : ISubscribing
{
    public ObservableValue<ADSButtonState> State { get; } = new(ADSButtonState.NotAvailable);

    /// <summary>How long the player has to wait for the next video at this place. Null when there is nothing to wait for.</summary>
    public ObservableString TimeLeft { get; } = new();

    /// <summary>A check before the video. When the check returns false, it has told the player why, and no video begins.</summary>
    public Func<bool>? CanReceive { get; init; }

    /// <summary>Called when the video was requested, without waiting for its end.</summary>
    public Action? OnPressed { get; set; }

    public void Subscribe()
    {
        time.OnPerSecondUpdate += Show;
        Show();
    }

    public void Unsubscribe() => time.OnPerSecondUpdate -= Show;

    public void Press()
    {
        if (CanReceive?.Invoke() is false) return;
        videos.TryShowVideo(request, onWatched, null);
        OnPressed?.Invoke();
    }

    void Show()
    {
        State.Value = videos.GetState(request.Place);
        long until = State.Value switch
        {
            ADSButtonState.OnCooldown => videos.GetCooldownTime(request.Place),
            ADSButtonState.LimitOver => videos.GetLimitOverTime(),
            _ => 0,
        };
        long left = until - time.NowUtcUnixTime;
        TimeLeft.Value = left > 0 ? texts.LocalizeTime(left).Trim() : null;
    }
}

/// <summary>
/// Shows the state of a video. The button is grey when no videos can be shown at all. It shows a wheel while a video is loading, and the time
/// that is left while the player has to wait.
/// </summary>
public sealed class VideoButton : Box
{
    readonly ButtonColour _colour;
    readonly LoadingWheel _wheel;

    /// <param name="key">the key of the text that the button shows while there is nothing to wait for</param>
    public VideoButton(string key = "btn_watch", float height = 72, ButtonColour colour = ButtonColour.Blue)
    {
        _colour = colour;
        Button = new(colour, key, height);
        Button.MinSize = new(height * 2.75f, height);
        _wheel = new LoadingWheel(height * 0.6f) { At = Corner.Middle, TakesTaps = false, Active = false };
        Stretch = true;
        Button.Add(_wheel);
        Add(Button);
    }

    public TextButton Button { get; }

    public void Show(ADSButtonState state, string? timeLeft)
    {
        bool isLoading = state is ADSButtonState.Loading;
        _wheel.Active = isLoading;
        Button.Colour = state is ADSButtonState.NotAvailable ? ButtonColour.Grey : _colour;
        Button.Icon = isLoading ? null : Assets.Picture("Elements/Ico_ADS");
        Button.Overrides.Text.SetContent(isLoading ? "" : timeLeft);
    }
}

public sealed class VideoButtonViewModel : ZCViewBinder<VideoButtonModel, VideoButton>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ButtonBinder(View.Button, new Receiver<Button>(_ => Model.Press())),
        new ValueBinder<ADSButtonState>(Model.State, _ => Show()),
        new ValueBinder<string?>(Model.TimeLeft, _ => Show()),
    ];

    void Show() => View.Show(Model.State.Value, Model.TimeLeft.Value);
}
