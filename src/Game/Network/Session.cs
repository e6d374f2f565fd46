namespace Ostrevia.Game;

/// <summary>The player's session with the servers. Its token is never saved.</summary>
public interface ISession
{
    event Action OnChangeState;

    bool IsActive { get; }

    /// <summary>Returns the token. Empty while nobody is signed in.</summary>
    string GetToken();

    void SetToken(string token);
    void ResetToken();
}

public sealed class MobileSession : ISession
{
    readonly Signal _changeState = new();
    string _token = "";

    public event Action OnChangeState { add => _changeState.Add(value); remove => _changeState.Remove(value); }

    public bool IsActive => _token != "";

    public string GetToken() => _token;

    public void SetToken(string token)
    {
        _token = token;
        _changeState.Raise();
    }

    public void ResetToken() => SetToken("");
}
