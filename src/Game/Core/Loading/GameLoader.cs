namespace Ostrevia.Game;

public sealed record NoticeButton(string Text, ButtonColour Colour, string Icon = "");

/// <summary>
/// A question or message of the loading screen. It needs none of the game's windows, so it can also be shown before these exist.
/// </summary>
public sealed record Notice(string Message, params NoticeButton[] Buttons)
{
    /// <summary>The title of the notice. Null shows the name of the game.</summary>
    public string? Title { get; init; }

    public string? Icon { get; init; } = "IconsClean/Ico_Atention3";

    /// <summary>Whether the notice is a greeting. It then stands beside the picture of the game, not in a popup over it.</summary>
    public bool IsWelcome { get; init; }

    /// <summary>A small text below the buttons of a greeting.</summary>
    public string Footnote { get; init; } = "";
}

/// <summary>
/// The state of the loading screen, for the view that draws it. The screen is there from the first moment. Later it covers the city again, for
/// example while another player's city is loaded.
/// </summary>
public sealed class GameLoader(Stage stage)
{
    const float FadeSeconds = 0.35f;

    Func<float>? _progressProvider;
    Motion? _fade;
    TaskCompletionSource<NoticeButton> _answer = new();

    /// <summary>Raised when the screen covers everything and has faded in completely.</summary>
    public event Action? Blocked;

    public bool IsShown { get; private set; } = true;
    public float Opacity { get; private set; } = 1;

    /// <summary>Whether the screen shows the <see cref="ConnectToServerText"/>, and not yet the <see cref="LoadingText"/>.</summary>
    public bool IsConnecting { get; private set; } = true;

    public bool ProgressIsShown { get; private set; }
    public float Progress => _progressProvider?.Invoke() ?? 0;

    /// <summary>
    /// Whether the screen shows the line that says what the game is doing. The line is hidden while the player has to read something else.
    /// </summary>
    public bool DecorIsShown { get; private set; } = true;

    public string ConnectToServerText { get; set; } = "";
    public string LoadingText { get; set; } = "";
    public string VersionText { get; set; } = "";
    public string UserIdText { get; set; } = "";

    /// <summary>The notice that the player has to answer before the game goes on. Null when there is none.</summary>
    public Notice? Notice { get; private set; }

    /// <summary>
    /// Shows a notice, waits for the player, and returns the button that he has pressed. If another notice is open, the new notice appears
    /// after the player has answered the other one.
    /// </summary>
    public async Task<NoticeButton> Ask(Notice notice)
    {
        while (Notice is not null) await _answer.Task;
        Notice = notice;
        _answer = new TaskCompletionSource<NoticeButton>();
        return await _answer.Task;
    }

    /// <summary>Called when the player has pressed a button of the notice. The notice closes.</summary>
    public void Press(NoticeButton button)
    {
        Notice = null;
        _answer.TrySetResult(button);
    }

    public void SetProgressProvider(Func<float> provider)
    {
        _progressProvider = provider;
        IsConnecting = false;
        ProgressIsShown = true;
    }

    public void Show(bool withProgress)
    {
        IsConnecting = false;
        ProgressIsShown = withProgress;
        if (!IsShown) Opacity = 0;
        IsShown = true;
        _fade?.Kill();
        _fade = stage.Tweens.To(() => Opacity, opacity => Opacity = opacity, 1, FadeSeconds).OnComplete(() => Blocked.CallEach());
    }

    public void Hide()
    {
        _fade?.Kill();
        IsShown = false;
    }

    public void ShowDecor() => DecorIsShown = true;

    public void HideDecor() => DecorIsShown = false;
}
