using System.Text.Json;

namespace Ostrevia.Playing;

/// <summary>
/// Names an entity for a <see cref="PlayedGame"/>, which a test or the Gallery plays. The caller can give the entity's name in
/// <c>content/database</c>, its id, or the entity itself. Where a thing has levels, "flower-stall" names the first level and "flower-stall-2"
/// the second.
/// </summary>
public readonly record struct Thing(int Id)
{
    static readonly Lazy<Dictionary<string, int>> IdsByName = new(ReadNames);

    public static implicit operator Thing(int id) => new(id);

    public static implicit operator Thing(Entity entity) => new(entity.Id);

    public static implicit operator Thing(string name) =>
        IdsByName.Value.TryGetValue(name, out int id) ? new(id) : throw new KeyNotFoundException($"Nothing in the content is named \"{name}\".");

    static Dictionary<string, int> ReadNames()
    {
        var ids = new Dictionary<string, int>();
        var options = new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
        var assembly = typeof(Thing).Assembly;
        foreach (string file in assembly.GetManifestResourceNames())
        {
            using var stream = assembly.GetManifestResourceStream(file)!;
            using var document = JsonDocument.Parse(stream, options);
            foreach (var thing in document.RootElement.EnumerateObject()) Add(thing.Name, thing.Value);
        }

        return ids;

        void Add(string name, JsonElement thing)
        {
            if (thing.ValueKind is not JsonValueKind.Object) return;
            if (thing.TryGetProperty("id", out var id)) ids[name] = id.GetInt32();
            if (!thing.TryGetProperty("levels", out var levels)) return;
            Add(name, levels[0]);
            for (int i = 0; i < levels.GetArrayLength(); i++) Add($"{name}-{i + 1}", levels[i]);
        }
    }
}
