using System.Runtime.InteropServices;

namespace Ostrevia.Engine;

/// <summary>The language of the player's computer.</summary>
public static partial class SystemLanguage
{
    /// <summary>
    /// The code of the language in small letters, such as "de". Empty when the system names no language. The code "c" or "posix" also stands
    /// for no language.
    /// </summary>
    public static string Code { get; } = Name().Split('-', '_', '.', ':')[0].ToLowerInvariant();

    // The program runs with InvariantGlobalization, so CultureInfo does not know the player's language. The system itself is asked instead.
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
