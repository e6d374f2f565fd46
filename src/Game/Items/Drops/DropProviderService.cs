namespace Ostrevia.Game;

/// <summary>
/// Lists and rolls what a source may pay: the source's own drop, and the drops that others have added to it. A source is anything that pays,
/// such as a building or a flight.
/// </summary>
public interface IDropProviderService
{
    void AddDropProvider(Entity source, IDropProvider dropProvider);
    void RemoveDropProviderFromSource(Entity source, ProviderKey key);
    void RemoveDropProviderFromAllSources(ProviderKey key);

    /// <summary>Adds the token of a running event. If two events use the same token, the token stays until both have removed it.</summary>
    void AddToken(Entity token);

    void RemoveToken(Entity token);

    List<DropItem> GetPreviewDropItems(Entity? source);
    List<DropItem> GetRolledDropItems(Entity? source);

    // Nothing in the game uses the members below.
    event Action OnTokensChange;

    /// <summary>Finds the first token that the source may pay.</summary>
    Entity? GetToken(Entity? source);

    IEnumerable<(Entity Source, IDropProvider Provider)> AllProviders();
}

public sealed class DropProviderService(IDropRollService dropRollService) : IDropProviderService
{
    readonly Dictionary<Entity, List<IDropProvider>> _dropProviders = [];
    readonly List<Entity> _tokens = [];

    public event Action? OnTokensChange;

    public void AddDropProvider(Entity source, IDropProvider dropProvider)
    {
        if (!_dropProviders.TryGetValue(source, out var providers)) _dropProviders.Add(source, providers = []);
        providers.Add(dropProvider);
    }

    public void RemoveDropProviderFromSource(Entity source, ProviderKey key)
    {
        if (_dropProviders.TryGetValue(source, out var providers)) providers.RemoveAll(provider => provider.Key == key);
    }

    public void RemoveDropProviderFromAllSources(ProviderKey key)
    {
        if (key == ProviderKey.Empty) return;
        foreach (var source in _dropProviders.Keys) RemoveDropProviderFromSource(source, key);
    }

    public void AddToken(Entity token)
    {
        _tokens.Add(token);
        OnTokensChange.CallEach();
    }

    public void RemoveToken(Entity token)
    {
        _tokens.Remove(token);
        OnTokensChange.CallEach();
    }

    public Entity? GetToken(Entity? source)
    {
        var items = GetPreviewDropItems(source);
        return _tokens.Find(token => items.Exists(item => item.GameItem == token));
    }

    public List<DropItem> GetPreviewDropItems(Entity? source) =>
        GetTutorialProvider(source)?.GetPossibleDropItems() ??
        [.. source?.Get<Drop>()?.Items ?? [], .. Available(source).SelectMany(provider => provider.GetPossibleDropItems())];

    public List<DropItem> GetRolledDropItems(Entity? source)
    {
        var own = GetTutorialProvider(source) is null ? source?.Get<Drop>() : null;
        return
        [
            .. own is null ? [] : dropRollService.GetDropRoll().RollItems(own),
            .. Available(source).SelectMany(provider => provider.GetRolledDropItems()),
        ];
    }

    public IEnumerable<(Entity Source, IDropProvider Provider)> AllProviders() =>
        from source in _dropProviders from provider in source.Value select (source.Key, provider);

    FirstTutorialV2DropProvider? GetTutorialProvider(Entity? source) => Available(source).OfType<FirstTutorialV2DropProvider>().FirstOrDefault();

    IEnumerable<IDropProvider> Available(Entity? source) =>
        source is not null && _dropProviders.TryGetValue(source, out var providers) ? providers.Where(provider => provider.Available) : [];
}
