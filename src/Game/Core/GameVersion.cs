namespace Ostrevia.Game;

public static class GameVersion
{
    /// <summary>The version of the running game.</summary>
    public static readonly Version Current = Complete(typeof(GameVersion).Assembly.GetName().Version!);

    /// <summary>The version as text, such as "1.0.0".</summary>
    public static readonly string Text = Current.ToString(3);

    /// <summary>Reads a version with two to four numbers. Missing numbers count as 0, so "1.2" and "1.2.0" are the same version.</summary>
    public static bool TryParse(string? text, out Version version)
    {
        bool valid = Version.TryParse(text, out var parsed);
        version = Complete(parsed ?? new Version());
        return valid;
    }

    static Version Complete(Version version) =>
        new(version.Major, version.Minor, Math.Max(0, version.Build), Math.Max(0, version.Revision));
}
