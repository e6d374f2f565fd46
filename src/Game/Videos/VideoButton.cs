namespace Ostrevia.Game;

/// <summary>Offers a video. A tap always asks for it, since the service says why there is none.</summary>
/// <param name="onWatched">pays the reward</param>
public sealed class VideoButtonModel(VideoRequest request, Action onWatched, IADSButtonProvider videos, ITimeService time, ILocalizationService texts)
    : ISubscribing
{
    public ObservableValue<ADSButtonState> State { get; } = new(ADSButtonState.NotAvailable);

    /// <summary>Until this place shows a video again; null when there is nothing to wait for.</summary>
    public ObservableString TimeLeft { get; } = new();

    /// <summary>False keeps the video from being shown, and has told the player why.</summary>
    public Func<bool>? CanReceive { get; init; }

    /// <summary>After the video was asked for, without waiting for it.</summary>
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

/// <summary>Blue with a camera; grey while there is no video, with a wheel while one loads, and with the time left while it rests.</summary>
public sealed class VideoButton : Box
{
    readonly LoadingWheel _wheel;

    /// <param name="key">what it says while there is nothing to wait for</param>
    public VideoButton(string key = "btn_watch", float height = 72)
    {
        Button = Buttons.Blue(key, height);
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
        Button.Colour = state is ADSButtonState.NotAvailable ? ButtonColour.Grey : ButtonColour.Blue;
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
