/*
 * Pins down the rules of the inventory: the order of its events, limits on what is added, payment
 * of whole lists, sorting, and loading from storage. Each test works on a fresh TestItems, which
 * joins the inventory with its events, limits, city, buffs and storage. The last two tests cover
 * the limits service, which tells producers how much fits and when a limit is crossed.
 */
using static Ostrevia.Game.Tests.TestItems;

namespace Ostrevia.Game.Tests;

public class InventoryTests
{
    readonly TestItems _items = new();

    /// <summary>
    /// The count is already updated when the first listener runs. "new" follows an addition to a
    /// count of 0, even an addition of 0, and "last" follows a fall to 0. Taking 0 succeeds and
    /// taking 7 of 6 fails, both without an event.
    /// </summary>
    [Fact]
    public void ListenersHearEachChangeInOrderAndSeeTheNewCount()
    {
        var heard = new List<string>();
        _items.Events.OnItemCountChanged += item => heard.Add($"count {_items.Count(item)}");
        _items.Events.OnItemChanged += (_, change, _) => heard.Add($"changed {change}");
        _items.Events.OnItemAdd += (_, added, _) => heard.Add($"added {added}");
        _items.Events.OnAddNewItem += _ => heard.Add("new");
        _items.Events.OnRemoveLastItem += _ => heard.Add("last");

        _items.Inventory.AddItem(Bricks, 5, Reason);
        _items.Inventory.AddItem(Bricks, 1, Reason);
        Assert.True(_items.Inventory.TryTakeItem(Bricks, 0, Reason));
        Assert.False(_items.Inventory.TryTakeItem(Bricks, 7, Reason));
        Assert.True(_items.Inventory.TryTakeItem(Bricks, 6, Reason));
        _items.Inventory.AddItem(Bricks, 0, Reason);

        Assert.Equal(
            [
                "count 5", "changed 5", "added 5", "new",
                "count 6", "changed 1", "added 1",
                "count 0", "changed -6", "last",
                "count 0", "changed 0", "added 0", "new",
            ], heard);
    }

    /// <summary>
    /// The buff lifts 100 places to 125, shared by the cargo items: 90 tomatoes leave 35 for
    /// coffee. Returned cargo ignores the full storage, so 7 tomatoes still come back. Returned
    /// experience is cut to 30 although 30 are already held, so the cap applies to each gift and
    /// not to the total.
    /// </summary>
    [Fact]
    public void CargoAndExperienceEndAtTheirLimits()
    {
        _items.City.Resize(100);
        _items.Buffs[EffectType.CargoStorageIncrease] = 0.25f;
        Assert.Equal(90, _items.Inventory.AddItem(Tomatoes, 90, Reason));
        Assert.Equal(35, _items.Inventory.AddItem(Coffee, 50, Reason));
        Assert.Equal(0, _items.Inventory.AddItem(Tomatoes, 1, Reason));

        _items.City.MostExperience = 30;
        Assert.Equal(30, _items.Inventory.AddItem(Experience, 50, Reason));
        Assert.Equal(30, _items.Inventory.AddItem(Loyalty, 50, Reason));
        var returned = _items.Inventory.ReturnItems([Line(Tomatoes, 7), Line(Experience, 50)], Reason);
        Assert.Equal([7, 30], returned.Select(item => item.Count));
        _items.City.MostExperience = 0;
        // An experience gift cut down to nothing must stay silent, unlike an explicit addition of
        // 0 bricks.
        _items.Events.OnItemCountChanged += _ => Assert.Fail("Nothing has changed.");
        Assert.Equal(0, _items.Inventory.AddItem(Experience, 50, Reason));
    }

    [Fact]
    public void AListIsPaidWholeOrNotAtAll()
    {
        _items.Inventory.AddItem(Bricks, 100, Reason);
        _items.Inventory.AddItem(Coins, 10, Reason);
        // Each brick line alone is covered by 100, but together they need 120. Lines of one item
        // must be summed before anything is taken, and both then count as missing.
        IInventoryItem[] twice = [Line(Bricks, 60), Line(Coins, 10), Line(Bricks, 60)];

        Assert.False(_items.Inventory.TryTakeItems(twice, Reason));
        Assert.Equal((100, 10), (_items.Count(Bricks), _items.Count(Coins)));
        Assert.Equal([twice[0], twice[2]], _items.Inventory.GetMissingItems(twice));

        Assert.True(_items.Inventory.TryTakeItems([Line(Bricks, 60), Line(Diesel, 0), Line(Bricks, 40)], Reason));
        Assert.Equal(0, _items.Count(Bricks));
    }

    [Fact]
    public void NoAmountTurnsGivingIntoTakingOrOverflows()
    {
        _items.Inventory.AddItem(Coins, int.MaxValue - 1, Reason);
        Assert.Equal(1, _items.Inventory.AddItem(Coins, 100, Reason));
        Assert.Equal(0, _items.Inventory.AddItem(Coins, -5, Reason));
        Assert.False(_items.Inventory.TryTakeItem(Coins, -5, Reason));
        Assert.False(_items.Inventory.TryTakeItems([Line(Coins, -5)], Reason));
        // Added as ints the two amounts would wrap to -2 and look affordable.
        Assert.False(_items.Inventory.CanTakeItems([Line(Coins, int.MaxValue), Line(Coins, int.MaxValue)]));
        Assert.Equal(int.MaxValue, _items.Count(Coins));
    }

    /// <summary>
    /// An addition moves an item to the front; taking does not. Diesel stays in the list with a
    /// count of 0, and the order survives saving.
    /// </summary>
    [Fact]
    public void WhatWasAddedLastComesFirstAlsoAfterARestart()
    {
        foreach (var item in (Entity[])[Coins, Bricks, Diesel, Bricks, Coins]) _items.Inventory.AddItem(item, 2, Reason);
        _items.Inventory.TryTakeItem(Diesel, 2, Reason);

        foreach (var inventory in (InventoryService[])[_items.Inventory, _items.Reload().Inventory])
            Assert.Equal([(Coins, 4), (Bricks, 4), (Diesel, 0)], inventory.SortedItems.Select(line => (line.Entity, line.Count)));
    }

    /// <summary>
    /// A stored count above 10,000 becomes 30, while exactly 10,000 stays. Id 999 is unknown at the
    /// first load but keeps its 7 for the time when it is known. Avatars without a stored line
    /// start with 1, yet one that was taken stays at 0 after a reload.
    /// </summary>
    [Fact]
    public void LoadingKeepsWhatItDoesNotKnowAndMendsOldCounts()
    {
        var (first, second) = (Item(GameConst.AVATAR_MALE), Item(GameConst.AVATAR_FEMALE));
        var (overfull, full) = (Item(2227), Item(2228));
        _items.Storage.Items = [new() { ID = 2227, Count = 10_001 }, new() { ID = 2228, Count = 10_000 }, new() { ID = 999, Count = 7 }];

        var loaded = _items.Load(first, second, overfull, full);
        Assert.Equal((30, 10_000, 1, 1), (loaded.Count(overfull), loaded.Count(full), loaded.Count(first), loaded.Count(second)));

        loaded.Inventory.TryTakeItem(first, 1, Reason);
        var again = loaded.Reload(first, second, Item(999));
        Assert.Equal((0, 7), (again.Count(first), again.Inventory.GetItemCount(999)));
    }

    /// <summary>
    /// The result tells whether the record rose. Stars go 3, 1, 3, 5 while the record goes 3, 3, 3,
    /// 5, so the middle addition returns false.
    /// </summary>
    [Fact]
    public void ARecordNeverFallsBehindItsCount()
    {
        var (stars, record) = (Item(2179), Item(2177));
        var items = new TestItems(stars, record);
        Assert.True(items.Inventory.AddStabilizedItem(stars, 3, Reason));
        items.Inventory.TryTakeItem(stars, 2, Reason);
        Assert.False(items.Inventory.AddStabilizedItem(stars, 2, Reason));
        Assert.True(items.Inventory.AddStabilizedItem(stars, 2, Reason));
        Assert.Equal((5, 5), (items.Count(stars), items.Count(record)));
    }

    /// <summary>
    /// A refusal leaves the offered count unchanged, so callers must look at the result first: 500
    /// held and 50 offered gives true and still 50. An offer of 0 is refused above the limit but
    /// not exactly at it. AddItem has to let 600 in despite the limit of 500, or the last two rows
    /// would start from the same state.
    /// </summary>
    [Theory]
    [InlineData(480, 50, false, 20)]
    [InlineData(480, 20, false, 20)]
    [InlineData(500, 50, true, 50)]
    [InlineData(500, 0, false, 0)]
    [InlineData(600, 0, true, 0)]
    public void ProducersLearnHowMuchHasRoom(int held, int offered, bool isRefused, int fitting)
    {
        _items.City.Resize(500);
        _items.Inventory.AddItem(Diesel, held, Reason);
        _items.Inventory.AddItem(Bricks, held, Reason);
        int count = offered;
        // Tuple parts are evaluated from left to right, so count is read after the call has
        // changed it.
        Assert.Equal((isRefused, fitting), (_items.Limits.FilterConstrainedItems(Diesel, ref count), count));
        Assert.Equal(isRefused ? 0 : fitting, _items.Limits.CountFitting(Diesel, offered));
        count = offered;
        Assert.Equal((false, offered), (_items.Limits.FilterConstrainedItems(Bricks, ref count), count));
    }

    /// <summary>
    /// With 20 places, the 20th passenger reports true and the 21st repeats nothing. Growing to 30
    /// reports false and shrinking to 21 reports true again. One handler may serve several items,
    /// but not the same item twice.
    /// </summary>
    [Fact]
    public void ProducersHearWhenALimitIsReachedAndWhenThereIsRoomAgain()
    {
        var heard = new List<bool>();
        void Hear(Entity entity, bool isReached) => heard.Add(isReached);
        _items.City.Resize(20);
        _items.Inventory.AddItem(Passengers, 19, Reason);
        _items.Limits.SubscribeToLimitChange(Passengers, Hear);
        _items.Limits.SubscribeToLimitChange(Diesel, Hear);
        Assert.Equal(
            "Handler already registered",
            Assert.Throws<InvalidOperationException>(() => _items.Limits.SubscribeToLimitChange(Passengers, Hear)).Message);

        _items.Inventory.AddItem(Passengers, 1, Reason);
        _items.Inventory.AddItem(Passengers, 1, Reason);
        _items.City.Resize(30);
        _items.City.Resize(21);
        _items.Limits.UnsubscribeFromLimitChange(Passengers, Hear);
        _items.Inventory.TryTakeItem(Passengers, 10, Reason);
        Assert.Equal([true, false, true], heard);
    }
}
