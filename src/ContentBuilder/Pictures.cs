using Ostrevia.Engine;

namespace Ostrevia.ContentBuilder;

/// <summary>Makes the pictures of content/pictures.json and content/posters.json, and those of the entities.</summary>
public sealed class Pictures(string modules, string assets, Problems problems)
{
    readonly PictureRecipe _recipes = new(modules);
    readonly HashSet<string> _made = new(StringComparer.OrdinalIgnoreCase);
    readonly PosterRecipe _posters = new(modules);

    /// <summary>The groups of the list are there for its readers alone.</summary>
    public void Make(Source list)
    {
        foreach (var (_, group) in list.Members)
            foreach (var (name, recipe) in group.Members) Make(name, recipe);
    }

    public void Make(IEnumerable<Thing> things)
    {
        foreach (var thing in things)
            if (thing.Source["icon"] is { } recipe) Make($"i{thing.Id}", recipe);
    }

    /// <summary>Destinations by their keys in the database.</summary>
    public void MakePosters(Source posters, Library library)
    {
        foreach (var (key, layers) in posters.Members)
        {
            if (library.Find(key) is not { } flight) problems.Add(layers.Place, $"nothing is called \"{key}\"{Spelling.Guess(key, library.Keys)}");
            else if (_posters.Make(layers.Items.Select(layer => layer.Text), assets, $"i{flight.Id}") is { } wrong)
                problems.Add(layers.Place, $"the layer \"{wrong}\" of a poster cannot be painted");
        }
    }

    /// <summary>Tells the author when a picture that he names does not exist.</summary>
    public void Find(Source key)
    {
        string name = Path.GetFileNameWithoutExtension(key.Text.Split('[')[0]);
        if (!_made.Contains(name)) problems.Add(key.Place, $"there is no picture \"{key.Text}\"{Spelling.Guess(name, _made)}");
    }

    void Make(string name, Source recipe)
    {
        _made.Add(name);
        if (!_recipes.Make(recipe.Text, assets, name)) problems.Add(recipe.Place, $"\"{recipe.Text}\" names a picture that no package has");
    }
}
