/*
 * Wires the inventory, its limits and the drop conditions by hand around a small item database, so
 * that tests can use them without starting a game. All services of one instance share its Db,
 * Storage, Events and City, and a test steers them through the two fakes. Reload and Load pass the
 * saved items to a new instance. The static entities belong to all instances at once, so a change
 * to one would reach other tests.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game.Tests;

/// <summary>Inventory, drops and chests without the rest of the game. A test says how the city and the boosts are.</summary>
sealed class TestItems
{
    public static readonly FixContext Reason = new();
    public static readonly Entity Coins = Item(GameConst.SOFT_ID, GameConst.MONEY_TAG_ID);
    public static readonly Entity Banknotes = Item(GameConst.HARD_ID, GameConst.MONEY_HARD_TAG_ID);
    public static readonly Entity Experience = Item(GameConst.EXPERIENCE_ID, GameConst.EXPERIENCE_TAG_ID);
    public static readonly Entity Loyalty = Item(GameConst.LOYALTY_ID);
    public static readonly Entity Diesel = Item(GameConst.TRUCK_OIL_ID, GameConst.FUEL_T_TAG_ID);
    public static readonly Entity Passengers = Item(GameConst.PASSENGERS_ID, GameConst.PASSENGERS_TAG_ID);
    public static readonly Entity Bricks = Item(5001);
    public static readonly Entity Tomatoes = Item(5101, GameConst.CARGO_ITEM_TAG_ID);
    public static readonly Entity Coffee = Item(5102, GameConst.CARGO_ITEM_TAG_ID);

    public TestItems(params Entity[] more)
    {
        // The property initializers have run by now, so Events, Buffs, City and Storage exist.
        // Inventory must come before Limits and Conditions, which both use it.
        Db = new DbSystem([Coins, Banknotes, Experience, Loyalty, Diesel, Passengers, Bricks, Tomatoes, Coffee, .. more]);
        // City is passed three times because it plays three parts: the city's parameters, the
        // experience limiter and the loyalty limiter.
        Inventory = new InventoryService(Db, Events, Buffs, City, City, City, Storage);
        Limits = new InventoryLimitService(Inventory, City, Events);
        // Hands over the method, not a number, so the condition counts what is held at the time it
        // is checked.
        Conditions.SetDependency((GameConditionType.MaxCountInInventory, ConditionCheckers.MaxCountInInventory(Inventory.GetItemCount)));
    }

    public DbSystem Db { get; }
    public InventoryStorageV1 Storage { get; } = new();
    public InventoryEventsDispatcher Events { get; } = new();
    public FakeBuffs Buffs { get; } = new();
    public FakeCity City { get; } = new();
    public GameConditionsService Conditions { get; } = new();
    public InventoryService Inventory { get; }
    public InventoryLimitService Limits { get; }

    public static Entity Item(int id, params int[] tags) => new() { Id = id, Tags = [.. tags.Select(tag => new DbTag { Id = tag })] };

    public static Entity With(int id, int tag, params List<IBehavior> records) => new() { Id = id, Tags = [new() { Id = tag }], Behaviors = records };

    public static DropItem Drops(Entity item, int count = 1, float chance = 1) => new() { GameItem = item, Count = count, Chance = chance };

    public static IInventoryItem Line(Entity item, int count) => new InventoryItem(item, count);

    public int Count(Entity item) => Inventory.GetItemCount(item);

    /// <summary>Loads what the player would find after a restart.</summary>
    public TestItems Reload(params Entity[] more)
    {
        // Writes the inventory into Storage, from which Load takes its items. Without this step
        // the new instance would get only what was last serialized.
        Inventory.Serialize();
        return Load(more);
    }

    /// <summary>Loads the saved items in a game that knows more of them.</summary>
    public TestItems Load(params Entity[] more)
    {
        // The new instance knows the standard entities and those in more. Extra entities of this
        // instance are not carried over and have to be passed again, and the buffs and the city
        // start from their defaults.
        var loaded = new TestItems(more);
        // The items must be in the new Storage before Deserialize reads them.
        loaded.Storage.Items = Storage.Items;
        loaded.Inventory.Deserialize();
        return loaded;
    }

    /// <summary>
    /// Keeps modifiers set by the test and a list of added buffs. The two are not linked: adding a
    /// buff changes no modifier, and the lookups for a running buff find none even after AddBuff.
    /// </summary>
    public sealed class FakeBuffs : IBuffSystem
    {
        readonly Dictionary<EffectType, float> _modifiers = [];

        /// <summary>
        /// Subscribers are dropped, so code that waits for these events hears nothing.
        /// </summary>
        public event Action<Entity> OnAddBuff { add { } remove { } }
        public event Action<Entity> OnRemoveBuff { add { } remove { } }

        public float this[EffectType effectType] { set => _modifiers[effectType] = value; }

        public List<Entity> Active { get; } = [];

        public bool IsBuff(Entity entity) => entity.HasTag(GameConst.TIME_LIMITED_BUFF);
        public void AddBuff(Entity entity) => Active.Add(entity);
        public void RemoveBuff(Entity entity) => Active.Remove(entity);
        /// <summary>
        /// An effect that was not set gives 0.
        /// </summary>
        public float GetModifier(EffectType effectType) => _modifiers.GetValueOrDefault(effectType);
        public bool TryGetBuff(Entity entity, [NotNullWhen(true)] out IBuff? buff) => (buff = GetSameEffectBuff(entity)) is not null;
        public int BuffsCount() => 0;
        public List<IBuff> GetBuffs() => [];
        public IBuff? GetSameEffectBuff(Entity entity) => null;
        public IBuff? GetSameEffectBuff(EffectType effectType) => null;
    }

    /// <summary>Gives room for so much of everything, and for so much experience and loyalty.</summary>
    public sealed class FakeCity : ICityParams, IPlayerLevelLimiter, IPlayerLoyaltyLimiter
    {
        public event Action<int>? LimitChanged;

        /// <summary>
        /// The default is large enough to keep limits out of the way until a test calls Resize.
        /// </summary>
        public int Room { get; private set; } = 1_000_000;
        public int MostExperience { get; set; } = 1_000_000;
        public int BuildingPopulationLimit => Room;
        public int Electricity => Room;
        public int CargoStorageCapacity => Room;
        public int AircraftFuelLimit => Room;
        public int DieselFuelLimit => Room;
        public int MaxPassengers => Room;
        public int MaxEngineers => Room;
        public int MaxMedics => Room;
        public int MaxTourists => Room;

        public int GetParameter(int parameter) => Room;

        public void Resize(int room)
        {
            // Room changes before the event, so that listeners read the new value. Every limit
            // equals Room, hence the event goes out for each parameter from 0 to 12.
            Room = room;
            for (int parameter = 0; parameter <= 12; parameter++) LimitChanged?.Invoke(parameter);
        }

        /// <summary>
        /// Grants as much as fits: with MostExperience at 30, a count of 50 gives 30 and true. If
        /// nothing fits, the result is false. MostExperience does not shrink by what was granted
        /// before.
        /// </summary>
        public bool CanAddMoreExperience(int count, out int expCount) => (expCount = Math.Min(count, MostExperience)) > 0;

        /// <summary>
        /// Loyalty has no limit of its own and follows MostExperience.
        /// </summary>
        public bool CanAddMoreLoyalty(int amount, out int loyaltyAmount) => CanAddMoreExperience(amount, out loyaltyAmount);
    }
}
