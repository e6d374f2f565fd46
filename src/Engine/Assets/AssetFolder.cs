namespace Ostrevia.Engine;

/// <summary>Where the built assets lie: beside the program, else in the build's folder further up.</summary>
public static class AssetFolder
{
    static readonly Lazy<string?> Found = new(Find);

    /// <summary>Null, and said in the log once, while nothing was built.</summary>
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
