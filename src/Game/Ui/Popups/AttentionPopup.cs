/*
 * Shows a notice or question whose content is collected in a model and put on a view when the two
 * are bound. A caller fills the model through AddButton and, for a popup with a time limit,
 * SetupTimer. CreateBinders then writes the texts and the picture once, and returns binders for
 * the buttons and the countdown. SetupTimer has to run before that, because Timer and Message2 are
 * plain properties that are read only at binding.
 */
namespace Ostrevia.Game;

/// <summary>One notice or question: a picture, a text and a row of buttons. A button closes the popup first, then it acts.</summary>
/// <param name="analyticWindowName">nothing is recorded of a popup without a name</param>
public sealed class AttentionPopupModel(string message, string icon, string analyticWindowName) : WindowModel, IAnalyticWindowNameProvider
{
    public const string AttentionIcon = "IconsClean/Ico_Atention3";

    public string Message => message;
    public Picture? Icon { get; } = Assets.Picture(icon);
    public string AnalyticWindowName => analyticWindowName;
    public Countdown? Timer { get; private set; }

    /// <summary>Below the time.</summary>
    public string Message2 { get; private set; } = "";

    public ObservableCollection<UiViewButtonModel> Buttons { get; } = new();

    /// <summary>Counts down, and closes the popup at the end.</summary>
    public void SetupTimer(Countdown timer, long finishTime, string message2)
    {
        Timer = timer;
        Message2 = message2;
        // When the time runs out, only CloseWindow is called, so no button's action runs.
        timer.Setup(finishTime, CloseWindow);
    }

    public void AddButton(AttentionPopupButtonContent content)
    {
        var button = new UiViewComplexButtonModel();
        button.Setup(content.ButtonText, content.ButtonText2, () =>
        {
            CloseWindow();
            // With a null action the button only closes the popup.
            content.OnButtonClicked?.Invoke();
        });
        button.Background.Value = content.ButtonBackground;
        button.Icon.Value = Assets.Picture(content.ButtonIcon);
        button.LeftIcon.Value = Assets.Picture(content.IconLeft);
        button.RightIcon.Value = Assets.Picture(content.IconRight);
        // Added last, so that an observer of the collection meets a button whose texts, colour and
        // pictures are already set.
        Buttons.Add(button);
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
        Timer.Active = false;
        Message2.Active = false;
        var buttons = new Row { Spacing = 20, Padding = new(0, 12, 0, 0) };
        // The pool calls this factory for its buttons, so the number of buttons follows the model
        // and is not fixed here.
        Buttons = new(buttons, () => new TextButton(ButtonColour.Blue) { Grow = 1 });
        Icon.Size = new(136);
        Body.Padding = Body.Padding with { Top = 92 };
        Body.Add(Message, Timer, Message2, buttons);
    }
}

public sealed class PersonAttentionPopupViewModel : ZCViewBinder<AttentionPopupModel, PersonAttentionPopup>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Message.Text = Model.Message;
        View.Timer.Active = false;
        View.Message2.ShowOrHide(Model.Message2);
        View.Icon.ShowOrHide(Model.Icon);
        var buttons = new ViewBinder<UiViewButtonModel, TextButton, UiViewButtonBinder>(Model.Buttons, View.Buttons);
        // Without a timer there is no countdown to bind, and the label switched off above gets no
        // binder. With one, the list holds two binders.
        return Model.Timer is null ? [buttons] : [buttons, new CountdownBinder(Model.Timer, View.Timer)];
    }
}
