namespace Ostrevia.Game;

/// <summary>A notice or a question: a picture, a text and a row of buttons. A button first closes the popup, then it acts.</summary>
/// <param name="analyticWindowName">the name for the analytics; a popup without a name is not recorded</param>
public sealed class NewAttentionPopupModel(string message, string icon, string analyticWindowName) : WindowModel, IAnalyticWindowNameProvider
{
    public const string AttentionIcon = "IconsClean/Ico_Atention3";

    public string Title { get; init; } = GameConst.GAME_NAME;
    public string Message => message;
    public Picture? Icon { get; } = Assets.Picture(icon);
    public string AnalyticWindowName => analyticWindowName;
    public Countdown? Timer { get; private set; }

    /// <summary>The text below the time.</summary>
    public string Message2 { get; private set; } = "";

    public ObservableCollection<UiViewButtonModel> Buttons { get; } = new();

    /// <summary>Shows how much time is left. The popup closes when the time is over.</summary>
    public void SetupTimer(Countdown timer, long finishTime, string message2)
    {
        Timer = timer;
        Message2 = message2;
        timer.Setup(finishTime, CloseWindow);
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
        button.Icon.Value = Assets.Picture(content.ButtonIcon);
        button.LeftIcon.Value = Assets.Picture(content.IconLeft);
        button.RightIcon.Value = Assets.Picture(content.IconRight);
        Buttons.Add(button);
    }
}

/// <summary>Shows the picture in front of a sky, the text beside it, and the buttons below.</summary>
public sealed class NewAttentionPopup : WindowView
{
    static readonly TextStyle MessageStyle = new(26, TextWeight.Bold);
    static readonly TextStyle TimerStyle = new(52, TextWeight.Black) { Wraps = false };

    public readonly Label Message = new("", MessageStyle);
    public readonly Label Timer = new("", TimerStyle) { Active = false };
    public readonly Label Message2 = Labels.Second();
    public readonly PoolViewProvider<TextButton> Buttons;
    readonly Image _picture = new() { Size = new(200) };

    public NewAttentionPopup() : this(800) { }

    public NewAttentionPopup(float width) : base(Frames.Question(width))
    {
        Message2.Active = false;
        var words = new Column(Message, Timer, Message2) { Spacing = 10, Grow = 1, Stretch = true };
        var buttons = new Row { Spacing = 20 };
        Buttons = new(buttons, () => new TextButton(ButtonColour.Blue) { Grow = 1 });
        Body.Add(new Row(_picture, words) { Spacing = 32 }, buttons);
    }

    public void ShowPicture(Picture? picture) => _picture.ShowOrHide(picture is null ? null : Scenery.Of(picture, SkyColour.Blue));
}

public sealed class NewAttentionPopupViewModel : ZCViewBinder<NewAttentionPopupModel, NewAttentionPopup>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Title.Text = Model.Title;
        View.Message.Text = Model.Message;
        View.Timer.Active = false;
        View.Message2.ShowOrHide(Model.Message2);
        View.ShowPicture(Model.Icon);
        var buttons = new ViewBinder<UiViewButtonModel, TextButton, UiViewButtonBinder>(Model.Buttons, View.Buttons);
        return Model.Timer is null ? [buttons] : [buttons, new CountdownBinder().Setup(Model.Timer, View.Timer)];
    }
}
