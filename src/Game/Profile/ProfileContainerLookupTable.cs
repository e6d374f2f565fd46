namespace Ostrevia.Game;

/// <summary>
/// Lists the containers of a profile, in the order in which a new profile is saved. Saves name the types without their namespace.
/// </summary>
public sealed class ProfileContainerLookupTable
{
    /// <summary>Marks the containers that other players may see. They also go into the public file.</summary>
    public const string Public = "Public";
    public const string Private = "Private";

    readonly OrderedDictionary<Type, (IProfileLoader Loader, string Group)> _kinds = [];
    readonly Dictionary<Type, Type> _kindsByStorageClass = [];
    readonly Dictionary<string, Type> _types = [];

    /// <param name="guid">the id of this installation, which a new player gets</param>
    /// <param name="time">tells when a new player began, and replaces an impossible date</param>
    public ProfileContainerLookupTable(string guid, ITimeService time)
    {
        Add(Private, new ProfileLoader(guid, time));
        Add(Private, new KeyObjectManagerLoader());
        Add(Private, new AdvLoader());
        Add(Private, new AnalyticsLoader());
        Add(Private, new AudioLoader());
        Add(Public, new MapLoader());
        Add(Private, new ExpansionLoader());
        Add(Private, new InventoryLoader());
        Add(Private, new QuestsLoader());
        Add(Public, new RoadsLoader());
        Add(Private, new TimeLoader(time));
        Add(Public, new TransportLoader());
        Add(Private, new BureauLoader());
        Add(Private, new RoadmapLoader());
        Add(Private, new MasteringLoader());
        Add(Private, new BattlePassLoader());
        Add(Private, new SettingsLoader());
        Add(Private, new ReserveLoader());
        Add(Private, new VisitLoader());
        Add(Private, new OffersLoader());
        Add(Private, new OfferTriggerLoader());
        Add(Private, new FuelGenerationLoader());
        Add(Private, new EventsLoader());
        Add(Private, new OfflineGenerationLoader());
        Add(Private, new FestivalSquareLoader());
        Add(Private, new TimeTableLoader());
        Add(Private, new InGameAdLoader());
        Add(Private, new CollectionsLoader());
        Add(Private, new BuffsLoader());
        Add(Private, new RatingsLoader());
        Add(Private, new FriendsLoader());
        Add(Private, new RateUsLoader());
        Add(Private, new RewardChainLoader());
        Add(Private, new PointsLoader());
        Add(Private, new FlightsLoader());
    }

    public IEnumerable<Type> GetContainerTypes() => _kinds.Keys;

    public string ResolveGroup(Type kind) => _kinds.TryGetValue(kind, out var row) ? row.Group : "Default";

    /// <summary>Finds the kind or the storage class of this name.</summary>
    public Type ResolveType(string name) =>
        _types.TryGetValue(name, out var type) ? type : throw new UnknownTypeException(name);

    public Type GetContainerType(Type storageClass) =>
        _kindsByStorageClass.TryGetValue(storageClass, out var kind)
            ? kind
            : throw new InvalidOperationException($"Cannot find container type for concrete type {storageClass}");

    public IProfileLoader GetLoader(Type kind) =>
        _kinds.TryGetValue(kind, out var row)
            ? row.Loader
            : throw new InvalidOperationException($"Cannot find concrete type for container type {kind}");

    void Add(string group, IProfileLoader loader)
    {
        var (kind, storageClass) = (loader.GetKind(), loader.GetResultType());
        _kinds.Add(kind, (loader, group));
        _kindsByStorageClass.Add(storageClass, kind);
        _types.Add(kind.Name, kind);
        _types.Add(storageClass.Name, storageClass);
    }
}

/// <summary>Thrown when a save names a container that this version of the game does not know.</summary>
public sealed class UnknownTypeException(string name) : Exception($"Cannot resolve type for {name}");

/// <summary>Builds a profile from the containers that were read. A missing container is replaced by that of a new player.</summary>
public sealed class ProfileBuilder(ProfileContainerLookupTable lookupTable)
{
    readonly OrderedDictionary<Type, IDataContainer> _containers = [];

    public void Add(IDataContainer loaded)
    {
        var kind = loaded.GetContainerType();
        _containers[kind] = lookupTable.GetLoader(kind).Load(loaded);
    }

    public Profile GetProfile()
    {
        foreach (var kind in lookupTable.GetContainerTypes())
            if (!_containers.ContainsKey(kind)) _containers.Add(kind, lookupTable.GetLoader(kind).Default());
        return new Profile(lookupTable, _containers.Values);
    }
}
