/*
 * Checks how conditions of the game data are judged, mostly with a service whose checkers get
 * fixed answers instead of a running game. The constructor builds a chain of buildings, 5 to 6 to
 * 7, and registers one checker for each type under test. The checkers for buildings read _map at
 * the time of the check, so a test changes the map and then calls Check. One test uses a played
 * game instead, to see when the service reports that conditions may have changed.
 */
using static Ostrevia.Game.BaseConditions;

namespace Ostrevia.Game.Tests;

public class ConditionTests
{
    readonly GameConditionsService _service = new();
    readonly DbSystem _db;

    // For each kind of building, whether each of those on the map is under construction.
    readonly Dictionary<int, bool[]> _map = [];

    public ConditionTests()
    {
        // Built from the last level to the first, since each building refers to the next one. Only
        // the small one has a condition, level 99, which the player at level 10 cannot meet; the
        // other two are open.
        var large = new Entity { Id = 7 };
        var middle = new Entity { Id = 6, Behaviors = [new NextBuildingAfterUpgrade { GameItem = large }] };
        var small = new Entity
        {
            Id = 5,
            Behaviors = [new NextBuildingAfterUpgrade { GameItem = middle }, Open(GameConditionType.PlayerLevel, OperatorTypes.MoreOrEqual, "99")],
        };
        _db = new(small, middle, large, new Entity { Id = 40 });

        // A kind that is not on the map gives an empty list, not an error.
        IEnumerable<bool> UnderConstruction(int id) => _map.GetValueOrDefault(id, []);
        _service.SetDependency(
            (GameConditionType.PlayerLevel, ConditionCheckers.PlayerLevel(() => 10)),
            (GameConditionType.BuildingBuilt, ConditionCheckers.BuildingBuilt(new UpgradeCache(_db), UnderConstruction)),
            (GameConditionType.BuildingAvailable, ConditionCheckers.BuildingAvailable(_db, _service, UnderConstruction)),
            (GameConditionType.QuestComplete, ConditionCheckers.QuestComplete(id => id == 40)),
            (GameConditionType.QuestActive, ConditionCheckers.QuestActive(_db, quest => quest.Id == 40)),
            (GameConditionType.OfferBought, ConditionCheckers.OfferBought(id => id == 40)),
            (GameConditionType.OfferCompleted, ConditionCheckers.OfferCompleted(id => id == 40)),
            (GameConditionType.MaxCountInInventory, ConditionCheckers.MaxCountInInventory(_ => 2)),
            (GameConditionType.MinGameVersion, ConditionCheckers.MinGameVersion(new(1, 5, 0, 0))),
            (GameConditionType.MaxGameVersion, ConditionCheckers.MaxGameVersion(new(1, 5, 0, 0))));
    }

    [Fact]
    public void ExperienceAndBetterBuildingsMayOpenThings()
    {
        using var game = PlayedGame.Start();
        int asked = 0;
        // Counts the reports from here on, so the expected numbers add up: coins leave the count
        // at 0, experience raises it to 1 and the start of an upgrade to 2.
        game.Services.Get<IGameConditionsService>().ConditionsMayHaveChanged += () => asked++;
        var db = game.Services.Get<IDb>();
        var inventory = game.Services.Get<IInventoryService>();

        inventory.AddItem(db.GetEntitiesById(GameConst.SOFT_ID)!, 1, new CheatContext());
        Assert.Equal(0, asked);

        inventory.AddItem(db.GetEntitiesById(GameConst.EXPERIENCE_ID)!, 1, new CheatContext());
        Assert.Equal(1, asked);

        var house = game.Services.Get<IMapObjectSystem>().Buildings.First(building => building.Entity.IsBuilding());
        game.Services.Get<IUpgradeBuildingSystem>().Upgrade(house, house.Entity, accelerate: false);
        Assert.Equal(2, asked);
    }

    /// <summary>
    /// The fixed answers are level 10, quest and offer 40, two items in the inventory and version
    /// 1.5.0.0. PlayerLevel compares by the operator, where Or looks for 10 in the list "5,10,15"
    /// and None accepts any level. A quest that is complete still fails under MoreOrEqual, and a
    /// value that is no number or version fails instead of throwing. MaxCountInInventory needs a
    /// value above the count: with two items, 3 holds and 2 does not, whatever the operator.
    /// Version 1.5 counts as reached by 1.5.0.0.
    /// </summary>
    [Theory]
    [InlineData(GameConditionType.None, OperatorTypes.Less, "x", true)]
    [InlineData(GameConditionType.PlayerLevel, OperatorTypes.Equal, "10", true)]
    [InlineData(GameConditionType.PlayerLevel, OperatorTypes.MoreOrEqual, "10", true)]
    [InlineData(GameConditionType.PlayerLevel, OperatorTypes.More, "10", false)]
    [InlineData(GameConditionType.PlayerLevel, OperatorTypes.LessOrEqual, "9", false)]
    [InlineData(GameConditionType.PlayerLevel, OperatorTypes.Less, "11", true)]
    [InlineData(GameConditionType.PlayerLevel, OperatorTypes.Or, "5,10,15", true)]
    [InlineData(GameConditionType.PlayerLevel, OperatorTypes.None, "99", true)]
    [InlineData(GameConditionType.QuestComplete, OperatorTypes.Equal, "40", true)]
    [InlineData(GameConditionType.QuestComplete, OperatorTypes.MoreOrEqual, "40", false)]
    [InlineData(GameConditionType.QuestComplete, OperatorTypes.Equal, "forty", false)]
    [InlineData(GameConditionType.QuestActive, OperatorTypes.None, "40", true)]
    [InlineData(GameConditionType.OfferBought, OperatorTypes.Or, "3,40", true)]
    [InlineData(GameConditionType.OfferBought, OperatorTypes.Equal, "3", false)]
    [InlineData(GameConditionType.OfferCompleted, OperatorTypes.None, "40", true)]
    [InlineData(GameConditionType.MaxCountInInventory, OperatorTypes.Or, "3", true)]
    [InlineData(GameConditionType.MaxCountInInventory, OperatorTypes.Or, "2", false)]
    [InlineData(GameConditionType.MaxCountInInventory, OperatorTypes.None, "2", false)]
    [InlineData(GameConditionType.MinGameVersion, OperatorTypes.None, "1.4.9", true)]
    [InlineData(GameConditionType.MinGameVersion, OperatorTypes.None, "1.5", true)]
    [InlineData(GameConditionType.MinGameVersion, OperatorTypes.None, "2.0.0", false)]
    [InlineData(GameConditionType.MinGameVersion, OperatorTypes.None, "soon", false)]
    [InlineData(GameConditionType.MaxGameVersion, OperatorTypes.None, "2.0.0", true)]
    [InlineData(GameConditionType.MaxGameVersion, OperatorTypes.None, "1.4.9", false)]
    public void EachTypeHasItsRule(GameConditionType type, OperatorTypes comparison, string value, bool holds) =>
        Assert.Equal(holds, Check(type, comparison, value));

    /// <summary>
    /// The player owns a finished building 7, the end of the chain. It also counts for what comes
    /// before it, so MoreOrEqual and More hold for 5, but Equal does not, since it asks for that
    /// very building. LessOrEqual holds for 7 because the building itself is included, while Less
    /// and More leave it out. Without an operator the condition fails, unlike PlayerLevel.
    /// </summary>
    [Theory]
    [InlineData(OperatorTypes.Equal, "5", false)]
    [InlineData(OperatorTypes.MoreOrEqual, "5", true)]
    [InlineData(OperatorTypes.More, "5", true)]
    [InlineData(OperatorTypes.More, "7", false)]
    [InlineData(OperatorTypes.Less, "7", false)]
    [InlineData(OperatorTypes.LessOrEqual, "7", true)]
    [InlineData(OperatorTypes.Or, "5,7", true)]
    [InlineData(OperatorTypes.None, "7", false)]
    public void ABuildingCountsForTheLevelsOfItsChain(OperatorTypes comparison, string value, bool holds)
    {
        // A building still under construction does not count for any operator.
        _map[7] = [true];
        Assert.False(Check(GameConditionType.BuildingBuilt, comparison, value));

        // One finished building is enough, even beside another under construction.
        _map[7] = [true, false];
        Assert.Equal(holds, Check(GameConditionType.BuildingBuilt, comparison, value));
    }

    [Fact]
    public void ABuildingIsAvailableWhenOpenOrUnderConstruction()
    {
        // Nothing is on the map yet, so the conditions of the building decide: 6 has none, and 5
        // asks for level 99. With Or instead of Equal the check holds even for the closed
        // building.
        Assert.True(Check(GameConditionType.BuildingAvailable, OperatorTypes.Equal, "6"));
        Assert.False(Check(GameConditionType.BuildingAvailable, OperatorTypes.Equal, "5"));
        Assert.True(Check(GameConditionType.BuildingAvailable, OperatorTypes.Or, "5"));

        // Construction opens a closed building only if all of its kind on the map are under
        // construction. One finished building among them is enough to close it again, and an empty
        // map did not count as construction above.
        _map[5] = [true, true];
        Assert.True(Check(GameConditionType.BuildingAvailable, OperatorTypes.Equal, "5"));
        _map[5] = [true, false];
        Assert.False(Check(GameConditionType.BuildingAvailable, OperatorTypes.Equal, "5"));
    }

    [Fact]
    public void AnEntityIsOpenWhenAllOfItsConditionsHold()
    {
        // Level 10 is just reached, while building 7 is not on the map and quest 3 is not
        // complete. So one condition of three holds, and the unreached ones must come back in
        // their own order.
        var entity = new Entity
        {
            Behaviors = [new AccessibilityConditions { Conditions = [
                new() { ConditionId = GameConditionType.PlayerLevel, Operator = OperatorTypes.MoreOrEqual, Value = "10" },
                new() { ConditionId = GameConditionType.BuildingBuilt, Operator = OperatorTypes.Equal, Value = "7" },
                new() { ConditionId = GameConditionType.QuestComplete, Operator = OperatorTypes.Equal, Value = "3" }] }],
        };

        Assert.False(_service.CheckAccessibilityConditions(entity));
        Assert.True(_service.CheckAccessibilityCondition(entity, GameConditionType.PlayerLevel));
        // The entity has no disable conditions, and their absence counts as passing.
        Assert.True(_service.CheckDisableConditions(entity));
        // Looks at the level alone, so the two failing conditions do not matter.
        Assert.True(entity.IsAppropriateByPlayerLevel(_service));
        Assert.Equal(["7", "3"], _service.GetUnreachedAccessibilityConditions(entity).Select(condition => condition.Value));
    }

    /// <summary>
    /// Entity 40 merely stands in as the owner of the condition; the checkers under test look at
    /// the value.
    /// </summary>
    bool Check(GameConditionType type, OperatorTypes comparison, string value) =>
        _service.CheckCondition(_db.GetEntitiesById(40)!, new Condition { ConditionId = type, Operator = comparison, Value = value });

    static AccessibilityConditions Open(GameConditionType type, OperatorTypes comparison, string value) =>
        new() { Conditions = [new() { ConditionId = type, Operator = comparison, Value = value }] };
}
