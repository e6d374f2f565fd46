using Ostrevia.Engine;

namespace Ostrevia.ContentBuilder;

/// <summary>Makes the pictures of content/pictures.json and content/posters.json, and those of the entities.</summary>
public sealed class Pictures(string modules, string assets, Problems problems)
{
    readonly PictureRecipe _recipes = new(modules);
    readonly PosterRecipe _posters = new(modules);
    readonly HashSet<string> _made = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Makes the pictures of a list. The list is divided into groups only to make it easier to read.</summary>
    public void Make(Source list) => Make(list.Members.SelectMany(group => group.Value.Members));

    public void Make(IEnumerable<Thing> things)
    {
        var hasIcon = things.ToLookup(thing => thing.Source["icon"] is not null);
        Make(hasIcon[true].Select(thing => KeyValuePair.Create($"i{thing.Id}", thing.Source["icon"]!)));

        // The game prefers an icon to the picture of a model. So when a thing no longer has an icon, the file of its old icon must go. The
        // small pictures in the folder "posters" are named in the same way, but are no icons.
        var withoutIcon = hasIcon[false].Select(thing => $"i{thing.Id}").ToHashSet();
        foreach (string file in Directory.GetFiles(Path.Combine(assets, "pictures"), "i*", SearchOption.AllDirectories))
        {
            bool isOfPoster = Path.GetFileName(Path.GetDirectoryName(file)) is "posters";
            if (!isOfPoster && withoutIcon.Contains(Path.GetFileNameWithoutExtension(file))) File.Delete(file);
        }
    }

    /// <summary>
    /// Makes the posters. The list names the poster of a destination by the destination's key in the database, and every other poster by the
    /// name of its file.
    /// </summary>
    public void MakePosters(Source posters, Library library)
    {
        var destinations = posters["destinations"]?.Members ?? [];
        foreach (var (key, layers) in destinations.Where(poster => library.Find(poster.Key) is null))
            problems.Add(layers.Place, $"nothing is called \"{key}\"{Spelling.Guess(key, library.Keys)}");
        var named = from poster in destinations where library.Find(
            poster.Key) is not null select KeyValuePair.Create($"big_i{library.Find(poster.Key)!.Id}", poster.Value);
        MakeAll(named.Concat(posters["scenes"]?.Members ?? []), (name, layers) =>
            _posters.Make(layers.Items.Select(layer => layer.Text), assets, name) is { } wrong ? $"the layer \"{wrong}\" of a poster cannot be painted" : null);
    }

    /// <summary>Tells the author when a picture that he names does not exist.</summary>
    public void Find(Source key)
    {
        string name = Path.GetFileNameWithoutExtension(key.Text.Split('[')[0]);
        if (!_made.Contains(name)) problems.Add(key.Place, $"there is no picture \"{key.Text}\"{Spelling.Guess(name, _made)}");
    }

    void Make(IEnumerable<KeyValuePair<string, Source>> recipes) =>
        MakeAll(recipes, (name, recipe) => _recipes.Make(recipe.Text, assets, name) ? null : $"\"{recipe.Text}\" names a picture that no package has");

    /// <summary>Makes pictures on all cores. <paramref name="make"/> makes one of them, and returns what is wrong with it, or null.</summary>
    void MakeAll(IEnumerable<KeyValuePair<string, Source>> sources, Func<string, Source, string?> make)
    {
        var all = sources.ToList();
        _made.UnionWith(all.Select(source => source.Key));
        var wrong = all.AsParallel().Select(source => (source.Value.Place, Reason: make(source.Key, source.Value))).Where(made => made.Reason is not null);
        foreach (var (place, reason) in wrong.ToList()) problems.Add(place, reason!);
    }
}
