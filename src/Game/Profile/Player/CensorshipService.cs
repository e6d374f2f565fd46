using System.Text.RegularExpressions;

namespace Ostrevia.Game;

/// <summary>Decides whether other players may see what the player has typed.</summary>
public interface ICensorshipService
{
    /// <summary>Whether a text has no forbidden word in it. Small and capital letters are different letters here.</summary>
    bool IsStringCensor(string text);

    /// <summary>Whether a name consists of Latin letters, digits, underscores and hyphens, and has no forbidden word in it.</summary>
    bool IsPlayerNameMatchRules(string name);
}

public sealed partial class CensorshipService(IDb db) : ICensorshipService
{
    [GeneratedRegex(@"^[a-zA-Z0-9_-]+\z")]
    private static partial Regex PlayerName { get; }

    public bool IsStringCensor(string text) => !db.GetProfanityFilterListEn().Any(word => text.Contains(word));

    public bool IsPlayerNameMatchRules(string name) => IsStringCensor(name) && PlayerName.IsMatch(name);
}

public static class CensorshipServiceRegister
{
    public static void AddCensorshipService(this ServicesSystem services) => services.Add<ICensorshipService, CensorshipService>();
}
