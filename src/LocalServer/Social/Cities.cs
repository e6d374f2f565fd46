namespace Ostrevia.LocalServer;

/// <summary>The cities of the neighbours. All neighbours share six cities, two of each size.</summary>
static class Cities
{
    /// <summary>
    /// The version of the game with which the cities were made. Each build makes them anew, so this is always the running version.
    /// </summary>
    static readonly string Version = typeof(Cities).Assembly.GetName().Version!.ToString(3);

    public static object PublicProfileOf(int uid, int level)
    {
        string size = level switch
        {
            < 10 => "village",
            < 20 => "town",
            _ => "city",
        };
        byte[] content = Assets.Data($"cities/{size}-{1 + uid % 2}") ?? throw new RefusedException(404, "no such city");
        return new { version = Version, value = Convert.ToBase64String(content) };
    }
}
