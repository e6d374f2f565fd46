namespace Ostrevia.Game;

/// <summary>One notice or question: a picture, a text and a row of buttons. A button closes the popup first, then it acts.</summary>
public class SimpleAttentionPopupModel(IResourceSystem resourceSystem) : WindowModel, IAnalyticWindowNameProvider
{
    public const string AttentionIcon = "IconsClean/Ico_Atention3";

    public ObservableString Message { get; } = new();
    public ObservableSprite Icon { get; } = new();
    public ObservableString Timer { get; } = new();
    public ObservableString Message2 { get; } = new();
    public ObservableCollection<UiViewButtonModel> Buttons { get; } = new();

    /// <summary>Nothing is recorded of a popup without a name.</summary>
    public string AnalyticWindowName { get; private set; } = "";

    public void Setup(string message, string icon, string analyticWindowName)
    {
        Message.Value = message;
        if (icon != "") resourceSystem.LoadAsync<Picture>(icon, picture => Icon.Value = picture);
        AnalyticWindowName = analyticWindowName;
    }

    public void AddButton(AttentionPopupButtonContent content)
    {
        var button = new UiViewComplexButtonModel();
        button.Setup(content.ButtonText, content.ButtonText2, () =>
        {
            CloseWindow();
            content.OnButtonClicked?.Invoke();
        });
        button.Background.Value = content.ButtonBackground;
        Load(content.ButtonIcon, button.Icon);
        Load(content.IconLeft, button.LeftIcon);
        Load(content.IconRight, button.RightIcon);
        Buttons.Add(button);
    }

    void Load(string key, ObservableSprite into)
    {
        if (key != "") resourceSystem.LoadAsync<Picture>(key, picture => into.Value = picture);
    }
}

/// <summary>Counts down, and closes itself at zero.</summary>
public sealed class TimerAttentionPopupModel(IResourceSystem resourceSystem, ILocalizationService texts, ITimeService timeService)
    : SimpleAttentionPopupModel(resourceSystem), ISubscribing
{
    long _finishTime;

    public void SetupTimer(long finishTime, string message)
    {
        Message2.Value = message;
        _finishTime = finishTime;
        ShowTimeLeft();
    }

    public void Subscribe() => timeService.OnPerSecondUpdate += ShowTimeLeft;

    public void Unsubscribe() => timeService.OnPerSecondUpdate -= ShowTimeLeft;

    void ShowTimeLeft()
    {
        long left = _finishTime - timeService.NowUtcUnixTime;
        if (left > 0) Timer.Value = texts.LocalizeTime(left);
        else CloseWindow();
    }
}

public sealed class PersonAttentionPopup : WindowView
{
    static readonly TextStyle MessageStyle = new(28) { Align = TextAlign.Centre };
    static readonly TextStyle TimerStyle = new(52, TextWeight.Black) { Wraps = false, Align = TextAlign.Centre };

    public readonly Label Message = new("", MessageStyle);
    public readonly Label Timer = new("", TimerStyle);
    public readonly Label Message2 = Labels.Second(align: TextAlign.Centre);
    public readonly PoolViewProvider<TextButton> Buttons;

    public PersonAttentionPopup() : this(680) { }

    public PersonAttentionPopup(float width) : base(Frames.Popup(width: width))
    {
        (Timer.Active, Message2.Active) = (false, false);
        var buttons = new Row { Spacing = 20, Padding = new(0, 12, 0, 0) };
        Buttons = new(buttons, () => new TextButton(ButtonColour.Blue) { Grow = 1 });
        Icon.Size = new(136);
        Body.Padding = Body.Padding with { Top = 92 };
        Body.Add(Message);
        Body.Add(Timer);
        Body.Add(Message2);
        Body.Add(buttons);
    }
}

public sealed class PersonAttentionPopupViewModel : ZCViewBinder<SimpleAttentionPopupModel, PersonAttentionPopup>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new StringBinder(Model.Message, View.Message),
        new ValueBinder<string?>(Model.Timer, View.Timer.ShowOrHide),
        new ValueBinder<string?>(Model.Message2, View.Message2.ShowOrHide),
        new ValueBinder<Picture?>(Model.Icon, View.Icon.ShowOrHide),
        new ViewBinder<UiViewButtonModel, TextButton, UiViewButtonBinder>(Model.Buttons, View.Buttons),
    ];
}
