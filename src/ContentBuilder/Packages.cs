/*
 * Brings the npm packages into node_modules below the content folder and copies the fonts from
 * there to the assets. Install must have succeeded before CopyFonts runs, because the copying
 * reads from the folder that npm fills. Failures of npm are logged and returned as false, while a
 * missing font file ends in an exception from File.Copy.
 */
using System.Diagnostics;
using Ostrevia.Engine;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// Installs the fonts, pictures and symbols. They come as npm packages, whose versions are fixed in content/package-lock.json.
/// </summary>
public sealed class Packages(string content, string assets)
{
    static readonly (string From, string To)[] Fonts =
    [
        ("nunito/700Bold/Nunito_700Bold", "Nunito-700"),
        ("nunito/800ExtraBold/Nunito_800ExtraBold", "Nunito-800"),
        ("nunito/900Black/Nunito_900Black", "Nunito-900"),
        ("noto-sans-arabic/800ExtraBold/NotoSansArabic_800ExtraBold", "NotoSansArabic-800"),
        ("noto-sans-jp/800ExtraBold/NotoSansJP_800ExtraBold", "NotoSansJP-800"),
        ("noto-sans-kr/800ExtraBold/NotoSansKR_800ExtraBold", "NotoSansKR-800"),
        ("noto-sans-sc/800ExtraBold/NotoSansSC_800ExtraBold", "NotoSansSC-800"),
        ("noto-sans-thai/800ExtraBold/NotoSansThai_800ExtraBold", "NotoSansThai-800"),
    ];

    public string Modules { get; } = Path.Combine(content, "node_modules");

    /// <summary>
    /// Installs the packages when they are missing or older than package-lock.json. Returns false when the installation has failed.
    /// </summary>
    public bool Install()
    {
        var wanted = new FileInfo(Path.Combine(content, "package-lock.json"));
        var installed = new FileInfo(Path.Combine(Modules, ".package-lock.json"));
        // npm writes this hidden lock file into node_modules, so its time tells when the packages
        // were last installed.
        if (installed.Exists && installed.LastWriteTimeUtc >= wanted.LastWriteTimeUtc) return true;

        // On Windows npm is a command script, which Process.Start does not find without its
        // extension.
        string npm = OperatingSystem.IsWindows() ? "npm.cmd" : "npm";
        try
        {
            // "ci" installs exactly the versions of the lock file, and "--ignore-scripts" keeps
            // the packages from running code of their own.
            using var process = Process.Start(
                new ProcessStartInfo(npm, ["ci", "--ignore-scripts", "--no-audit", "--no-fund", "--no-update-notifier"]) { WorkingDirectory = content })!;
            process.WaitForExit();
            if (process.ExitCode == 0)
            {
                // Makes the stamp newer than package-lock.json, so that the next call returns
                // early.
                File.SetLastWriteTimeUtc(installed.FullName, DateTime.UtcNow);
                return true;
            }
        }
        catch (System.ComponentModel.Win32Exception)
        {
            // Process.Start throws this exception when it cannot find or start npm.
            Log.Error("Node.js with npm is missing; the fonts and pictures of the game come from its packages.");
            return false;
        }

        Log.Error("npm could not install the fonts and pictures of the game.");
        return false;
    }

    public void CopyFonts()
    {
        foreach (var (from, to) in Fonts) Copy($"@expo-google-fonts/{from}.ttf", $"fonts/{to}.ttf");
    }

    void Copy(string from, string to)
    {
        var target = new FileInfo(Path.Combine(assets, to));
        target.Directory!.Create();
        File.Copy(Path.Combine(Modules, from), target.FullName, overwrite: true);
    }
}
