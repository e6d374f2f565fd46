using Ostrevia.Engine;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// Makes the pictures of content/pictures.json, whose groups are there for its readers alone, and those of the
/// entities.
/// </summary>
public sealed class Pictures(string modules, string assets, Problems problems)
{
    readonly PictureRecipe _recipes = new(modules);

    public void Make(Source list)
    {
        foreach (var (_, group) in list.Members)
            foreach (var (name, recipe) in group.Members) Make(name, recipe);
    }

    /// <summary>An entity has one picture for both of its sizes.</summary>
    public void Make(IEnumerable<Thing> things)
    {
        foreach (var thing in things)
            if (thing.Source["icon"] is { } recipe) Make($"i{thing.Id}", recipe);
    }

    void Make(string name, Source recipe)
    {
        if (!_recipes.Make(recipe.Text, assets, name)) problems.Add(recipe.Place, $"\"{recipe.Text}\" names a picture that no package has");
    }
}
