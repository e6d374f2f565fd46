/*
 * Lets the player sign in and open the terms of use and the privacy policy. The model mirrors the
 * session's state into IsSignedIn between Subscribe and Unsubscribe, and the view swaps its
 * sign-in button for a confirmation accordingly. A click on the button goes through the
 * connection, whose success reaches the screen only by the session's event. The two page buttons
 * get their actions from SettingsWindowModel.
 */
namespace Ostrevia.Game;

public sealed class SettingsLogInModel : ISubscribing
{
    readonly ISession _session;
    readonly INetworkSessionConnection _connection;
    readonly IMessageService _messages;

    public SettingsLogInModel(
        OpenSettingsWindowMessage request, INetworkSystem network, INetworkSessionConnection connection, IMessageService messages)
    {
        _session = network.GetSession();
        _connection = connection;
        _messages = messages;
        SignInButtonAnimation.Value = request.HighlightButton;
        SignInButton.Setup(() => SignIn().Forget());
    }

    public UIViewButtonReceiver SignInButton { get; } = new();
    /// <summary>
    /// SettingsWindowModel sets up this receiver and the next, because the window's own PageFile
    /// label reports where the page lies.
    /// </summary>
    public UIViewButtonReceiver TermsOfUseButton { get; } = new();
    public UIViewButtonReceiver PrivacyPolicyButton { get; } = new();

    /// <summary>Whether the button to sign in attracts the player's attention, because he was sent here to sign in.</summary>
    public ObservableBool SignInButtonAnimation { get; } = new();

    public ObservableBool IsSignedIn { get; } = new();

    /// <summary>
    /// The event reports only later changes, so the present state is read once by hand; subscribing
    /// first leaves no gap between the two.
    /// </summary>
    public void Subscribe()
    {
        _session.OnChangeState += ShowSession;
        ShowSession();
    }

    /// <summary>
    /// Removes the handler that Subscribe added; otherwise the session would go on holding this
    /// model and calling it.
    /// </summary>
    public void Unsubscribe() => _session.OnChangeState -= ShowSession;

    void ShowSession() => IsSignedIn.Value = _session.IsActive;

    async Task SignIn()
    {
        if (!await _connection.Connect()) _messages.SendMessage(new OkPopupKeyMessage("text_error_reconnect"));
    }
}

public sealed class SettingsLogInView : SettingsSection
{
    public readonly TextButton SignIn = Buttons.Green("btn_google_play");
    public readonly TextButton TermsOfUse = Buttons.White("text_tou", 60);
    public readonly TextButton PrivacyPolicy = Buttons.White("text_pp", 60);
    public readonly UIAnimationScaleUp SignInBeat;

    readonly Label _advice = Labels.Body("text_login_to_save");
    readonly Column _signedIn;

    public SettingsLogInView() : base("text_settings_account_tab", "symbol_person")
    {
        SignInBeat = new(SignIn);
        var tick = new Box(new Image(Assets.Picture("symbol_check")) { Size = new(48) }) { Surface = Marks.GreenBadge, Size = new(88) };
        _signedIn = new Column(new Box(tick), Labels.Body("text_connection_done", TextAlign.Centre))
        {
            Surface = Backgrounds.Well(20),
            Padding = new(22, 36),
            Spacing = 18,
            Stretch = true,
        };
        Add(_signedIn, _advice, SignIn, new View { Grow = 1 }, TermsOfUse, PrivacyPolicy);
    }

    /// <summary>
    /// Both states share one column: signed in leaves the green tick, signed out leaves the advice
    /// and the button.
    /// </summary>
    public void ShowSignedIn(bool isSignedIn)
    {
        _signedIn.Active = isSignedIn;
        _advice.Active = SignIn.Active = !isSignedIn;
    }
}

public sealed class SettingsLogInViewModel : ZCViewBinder<SettingsLogInModel, SettingsLogInView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ValueBinder<bool>(Model.IsSignedIn, View.ShowSignedIn),
        new ButtonBinder(View.SignIn, Model.SignInButton),
        new ButtonBinder(View.TermsOfUse, Model.TermsOfUseButton),
        new ButtonBinder(View.PrivacyPolicy, Model.PrivacyPolicyButton),
        new AnimatedWhileBinder(Model.SignInButtonAnimation, View.SignInBeat),
    ];
}
