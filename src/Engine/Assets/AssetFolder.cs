namespace Ostrevia.Engine;

/// <summary>
/// Finds the folder of the built assets. The folder lies beside the program, or in a folder further up, where the build has written it.
/// </summary>
public static class AssetFolder
{
    static readonly Lazy<string?> Found = new(Find);

    /// <summary>The path of the folder. Null when nothing was built; the log says so once.</summary>
    public static string? Path => Found.Value;

    static string? Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            foreach (string name in (string[])["assets", System.IO.Path.Combine("artifacts", "assets")])
            {
                string path = System.IO.Path.Combine(folder.FullName, name);
                if (Directory.Exists(System.IO.Path.Combine(path, "fonts"))) return path;
            }
        }

        Log.Error("The assets are missing: run the content build.");
        return null;
    }
}
