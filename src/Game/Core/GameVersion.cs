namespace Ostrevia.Game;

public static class GameVersion
{
    /// <summary>Such as "1.0.0".</summary>
    public static readonly string Text = typeof(GameVersion).Assembly.GetName().Version!.ToString(3);
}
