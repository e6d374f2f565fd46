using System.Runtime.InteropServices;

namespace Ostrevia.Engine;

/// <summary>The language in which the player's computer speaks.</summary>
public static partial class SystemLanguage
{
    /// <summary>Two or three letters, such as "de"; empty when the system does not say.</summary>
    public static string Code { get; } = Name().Split('-', '_', '.', ':')[0].ToLowerInvariant();

    // This program knows no cultures but the invariant one, so the framework cannot tell.
    static string Name()
    {
        if (!OperatingSystem.IsWindows())
            return new[] { "LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG" }
                .Select(Environment.GetEnvironmentVariable)
                .FirstOrDefault(name => !string.IsNullOrEmpty(name)) ?? "";
        char[] name = new char[85];
        int length = GetUserDefaultLocaleName(name, name.Length);
        return new string(name, 0, Math.Max(0, length - 1));
    }

    [LibraryImport("kernel32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int GetUserDefaultLocaleName([Out] char[] name, int length);
}
