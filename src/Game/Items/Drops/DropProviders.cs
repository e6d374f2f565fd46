namespace Ostrevia.Game;

/// <summary>Says who has added a drop: an entity, such as a live event, or a fixed part of the game.</summary>
public readonly record struct ProviderKey(int Id)
{
    public static readonly ProviderKey Empty = default;
    public static readonly ProviderKey TutorialKey = FromStatic(1);

    public static ProviderKey FromEntity(Entity entity) => new(entity.Id);

    /// <summary>Creates the key for a provider that is no entity. The key is negative, so it never equals the id of an entity.</summary>
    public static ProviderKey FromStatic(int key) => new(-key);
}

/// <summary>Adds something to what a building, a flight or a chest pays by itself.</summary>
public interface IDropProvider
{
    bool Available { get; }
    ProviderKey Key { get; }
    List<DropItem> GetPossibleDropItems();
    List<DropItem> GetRolledDropItems();
}

/// <summary>Adds the rewards of a live event to what a source pays.</summary>
public sealed class EventDropProvider(ProviderKey key, Drop drop, IDropRollService dropRollService) : IDropProvider
{
    public bool Available => true;
    public ProviderKey Key => key;
    public List<DropItem> GetPossibleDropItems() => drop.Items;
    public List<DropItem> GetRolledDropItems() => dropRollService.GetDropRoll().RollItems(drop);
}

/// <summary>
/// Replaces a source's own drop by another drop while any lesson leads the player, not only the first. At present only a test uses this class.
/// </summary>
public sealed class FirstTutorialV2DropProvider(Drop drop, GameState state) : IDropProvider
{
    public bool Available => state.TutorialLeads;
    public ProviderKey Key => ProviderKey.TutorialKey;
    public List<DropItem> GetPossibleDropItems() => drop.Items;
    public List<DropItem> GetRolledDropItems() => drop.Items;
}

/// <summary>Adds those conditional items of an entity whose conditions hold.</summary>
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

    /// <summary>Lists only items whose conditions hold now, since cards promise these items.</summary>
    public List<DropItem> GetPossibleDropItems() => _conDropService.GetPreviewFiltered(_entity);

    public List<DropItem> GetRolledDropItems() => _conDropService.GetDrop(_entity);
}

/// <summary>Raises the tokens of another provider by the player's boosts. Both the cards and the payments use the raised numbers.</summary>
public sealed class BuffedDropProvider(IDropProvider inner, IBuffSystem buffSystem) : IDropProvider
{
    public bool Available => inner.Available;
    public ProviderKey Key => inner.Key;
    public List<DropItem> GetPossibleDropItems() => inner.GetPossibleDropItems().ConvertAll(Raise);
    public List<DropItem> GetRolledDropItems() => inner.GetRolledDropItems().ConvertAll(Raise);

    DropItem Raise(DropItem item) =>
        item.GameItem.HasTag(GameConst.DROP_TOKEN_BUFFED_TAG) ? item.WithCount(buffSystem.Increase(EffectType.TokenDropIncrease, item.Count)) : item;
}

/// <summary>Lets every entity that has a drop with conditions pay this drop.</summary>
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
