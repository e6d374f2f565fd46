using System.Text.RegularExpressions;

namespace Ostrevia.Game;

/// <summary>Decides whether what the player has typed may be shown to others.</summary>
public interface ICensorshipService
{
    /// <summary>True when no forbidden word stands anywhere in the text, in small letters or capitals.</summary>
    bool IsStringCensor(string text);

    /// <summary>Latin letters, digits, underscores and hyphens, and no forbidden word.</summary>
    bool IsPlayerNameMatchRules(string name);
}

public sealed partial class CensorshipService(IDb db) : ICensorshipService
{
    [GeneratedRegex(@"^[a-zA-Z0-9_-]+\z")]
    private static partial Regex PlayerName { get; }

    public bool IsStringCensor(string text) => !db.GetProfanityFilterListEn().Any(word => text.Contains(word, StringComparison.OrdinalIgnoreCase));

    public bool IsPlayerNameMatchRules(string name) => IsStringCensor(name) && PlayerName.IsMatch(name);
}

public static class CensorshipServiceRegister
{
    public static void AddCensorshipService(this ServicesSystem services) => services.Add<ICensorshipService, CensorshipService>();
}
