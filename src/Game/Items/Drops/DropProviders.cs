namespace Ostrevia.Game;

/// <summary>Who has attached a drop: an entity, such as a live event, or a fixed part of the game.</summary>
public readonly record struct ProviderKey(int Id)
{
    public static readonly ProviderKey Empty = default;
    public static readonly ProviderKey TutorialKey = FromStatic(1);

    public static ProviderKey FromEntity(Entity entity) => new(entity.Id);

    /// <summary>For a provider without an entity. Its ProviderKey is negative, so it cannot equal the id of an Entity.</summary>
    public static ProviderKey FromStatic(int key) => new(-key);
}

/// <summary>Gives more than the own drop of a building, a flight or a chest.</summary>
public interface IDropProvider
{
    bool Available { get; }
    ProviderKey Key { get; }
    List<DropItem> GetPossibleDropItems();
    List<DropItem> GetRolledDropItems();
}

/// <summary>What a live event lets its sources drop.</summary>
public sealed class EventDropProvider(ProviderKey key, Drop drop, IDropRollService dropRollService) : IDropProvider
{
    public bool Available => true;
    public ProviderKey Key => key;
    public List<DropItem> GetPossibleDropItems() => drop.Items;
    public List<DropItem> GetRolledDropItems() => dropRollService.GetDropRoll().RollItems(drop);
}

/// <summary>While a tutorial runs its source gives just this.</summary>
public sealed class FirstTutorialV2DropProvider(Drop drop, GameState state) : IDropProvider
{
    public bool Available => state.TutorialLeads;
    public ProviderKey Key => ProviderKey.TutorialKey;
    public List<DropItem> GetPossibleDropItems() => drop.Items;
    public List<DropItem> GetRolledDropItems() => drop.Items;
}

/// <summary>Those conditional items of an entity whose conditions hold.</summary>
public sealed class ConditionalDropProvider : IDropProvider
{
    readonly Entity _entity;
    readonly IConDropService _conDropService;
    readonly GameState _state;

    public ConditionalDropProvider(Entity entity, IConDropService conDropService, GameState state)
    {
        if (!conDropService.HasConditionalDrop(entity)) throw new ArgumentException($"No Conditional Drop Found on Entity {entity.Id}");
        _entity = entity;
        _conDropService = conDropService;
        _state = state;
    }

    public bool Available => !_state.TutorialLeads;
    public ProviderKey Key => ProviderKey.FromEntity(_entity);
    public List<DropItem> GetPossibleDropItems() => _conDropService.GetPreview(_entity);
    public List<DropItem> GetRolledDropItems() => _conDropService.GetDrop(_entity);
}

/// <summary>Raises the tokens that another provider gives by the player's buffs. A preview shows them without.</summary>
public sealed class BuffedDropProvider(IDropProvider inner, IBuffSystem buffSystem) : IDropProvider
{
    public bool Available => inner.Available;
    public ProviderKey Key => inner.Key;
    public List<DropItem> GetPossibleDropItems() => inner.GetPossibleDropItems();

    public List<DropItem> GetRolledDropItems() => inner.GetRolledDropItems().ConvertAll(item =>
        item.GameItem.HasTag(GameConst.DROP_TOKEN_BUFFED_TAG) ? item.WithCount(buffSystem.Increase(EffectType.TokenDropIncrease, item.Count)) : item);
}

/// <summary>Knows all that a source may drop, and rolls it: its own drop, and those that others have attached.</summary>
public interface IDropProviderService
{
    event Action OnTokensChange;

    void AddDropProvider(Entity source, IDropProvider dropProvider);
    void RemoveDropProviderFromSource(Entity source, ProviderKey key);
    void RemoveDropProviderFromAllSources(ProviderKey key);

    /// <summary>Tokens of the events that run; each event adds its own, so one may be there twice.</summary>
    void AddToken(Entity token);

    void RemoveToken(Entity token);

    /// <summary>The first token that the source may drop.</summary>
    Entity? GetToken(Entity? source);

    List<DropItem> GetPreviewDropItems(Entity? source);
    List<DropItem> GetRolledDropItems(Entity? source);

    /// <summary>The reward of a finished order, with the buff on the experience of flights.</summary>
    List<DropItem> GetContractRolledDropItems(IContract contract, Entity? source);

    List<DropItem> GetContractRolledDropItemsWithoutLimitConstrain(IContract contract, Entity? source);

    IEnumerable<(Entity Source, IDropProvider Provider)> AllProviders();
}

public sealed class DropProviderService(IBuffSystem buffSystem, IDropRollService dropRollService) : IDropProviderService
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

    public List<DropItem> GetContractRolledDropItems(IContract contract, Entity? source) =>
        Raise(contract.GetContractComponent<IRewardComponent>()?.GetDrop(), source);

    public List<DropItem> GetContractRolledDropItemsWithoutLimitConstrain(IContract contract, Entity? source) =>
        Raise(contract.GetContractComponent<IRewardComponent>()?.GetDropWithoutLimitConstrain(), source);

    public IEnumerable<(Entity Source, IDropProvider Provider)> AllProviders() =>
        from source in _dropProviders from provider in source.Value select (source.Key, provider);

    FirstTutorialV2DropProvider? GetTutorialProvider(Entity? source) => Available(source).OfType<FirstTutorialV2DropProvider>().FirstOrDefault();

    IEnumerable<IDropProvider> Available(Entity? source) =>
        source is not null && _dropProviders.TryGetValue(source, out var providers) ? providers.Where(provider => provider.Available) : [];

    List<DropItem> Raise(List<DropItem>? reward, Entity? source) => (reward ?? []).ConvertAll(item =>
        source.HasTag(GameConst.FLIGHT_TAG_ID) && item.GameItem.HasTag(GameConst.EXPERIENCE_TAG_ID)
            ? item.WithCount(buffSystem.Increase(EffectType.ExperienceIncreaseAll, item.Count))
            : item);
}

/// <summary>Lets every entity with a conditional drop give it, from the start on.</summary>
public sealed class ConditionalDropProvidersInstaller(
    IDb db, IConDropService conDropService, IBuffSystem buffSystem, IDropProviderService dropProviderService, GameState state) : IShouldInitializeOnGameLoad
{
    public Task<LoadingState> Load()
    {
        foreach (var entity in db.GetEntities().Where(conDropService.HasConditionalDrop))
            dropProviderService.AddDropProvider(entity, new BuffedDropProvider(new ConditionalDropProvider(entity, conDropService, state), buffSystem));
        return Task.FromResult(LoadingState.Loaded);
    }
}
