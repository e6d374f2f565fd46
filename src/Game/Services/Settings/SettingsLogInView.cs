namespace Ostrevia.Game;

public sealed class SettingsLogInModel
{
    readonly INetworkSessionConnection _connection;
    readonly IMessageService _messages;

    public SettingsLogInModel(OpenSettingsWindowMessage request, INetworkSessionConnection connection, IMessageService messages, WebPages pages)
    {
        _connection = connection;
        _messages = messages;
        SignInButtonAnimation.Value = request.HighlightButton;
        SignInButton.Setup(() => SignIn().Forget());
        TermsOfUseButton.Setup(() => pages.OpenTermsOfUse());
        PrivacyPolicyButton.Setup(() => pages.OpenPrivacyPolicy());
    }

    public UIViewButtonReceiver SignInButton { get; } = new();
    public UIViewButtonReceiver TermsOfUseButton { get; } = new();
    public UIViewButtonReceiver PrivacyPolicyButton { get; } = new();

    /// <summary>A notice has sent the player here to sign in.</summary>
    public ObservableBool SignInButtonAnimation { get; } = new();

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

    public SettingsLogInView() : base("text_settings_account_tab", "symbol_person")
    {
        SignInBeat = new(SignIn);
        Add(Labels.Body("text_login_to_save"), SignIn, new View { Grow = 1 }, TermsOfUse, PrivacyPolicy);
    }
}

public sealed class SettingsLogInViewModel : ZCViewBinder<SettingsLogInModel, SettingsLogInView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ButtonBinder(View.SignIn, Model.SignInButton),
        new ButtonBinder(View.TermsOfUse, Model.TermsOfUseButton),
        new ButtonBinder(View.PrivacyPolicy, Model.PrivacyPolicyButton),
        new AnimatedWhileBinder(Model.SignInButtonAnimation, View.SignInBeat),
    ];
}
