/*
 * Plays the workshop windows through their buttons: starting, skipping, claiming and upgrading in
 * the mall, dormitory, kitchen, recycling plant and toy factory. Tests set up stock with Give or
 * Hold, open a window, press keys and compare counts and slot states. The local Press settles the
 * interface before it clicks, whereas a direct game.Press clicks at once, which the double-click
 * tests depend on. The local Upgrade runs the whole upgrade dialogue and leaves the outcome to its
 * caller.
 */
using static Ostrevia.Playing.RecyclingCamp;

namespace Ostrevia.Game.Tests;

public sealed class WorkshopWindowTests
{
    [Fact]
    public void AnOrderIsStartedSkippedAndClaimed()
    {
        using var game = PlayedGame.Start();
        var mall = game.Component<GenerationSlotsComponent>(game.Build("mall"));
        game.Give("banknotes", 100);
        game.Do(mall.OpenWindow);
        // No tomatoes have been given yet, so the start is refused and shows the missing item. The
        // same button works after the 12 tomatoes arrive.
        Press(game, "btn_start");
        Assert.IsType<ItemInfoWindow>(game.TopWindow);

        game.Settle();
        game.Hands.PressKey(Key.Escape);
        game.Give("tomatoes", 12);
        int banknotes = game.Count("banknotes");
        Press(game, "btn_start");
        Press(game, "btn_skip");
        // The start takes all 12 tomatoes and the skip 8 banknotes; the reward has to wait for the
        // claim.
        Assert.Equal((0, banknotes - 8), (game.Count("tomatoes"), game.Count("banknotes")));

        int coins = game.Count("coins");
        Press(game, "btn_claim");
        Assert.InRange(game.Count("coins") - coins, 900, 1000);
    }

    [Fact]
    public void CitizensWhoFindNoRoomWaitInTheirSlotAndComeOnce()
    {
        using var game = PlayedGame.Start();
        var dormitory = game.Component<GenerationSlotsComponent>(game.Build("dormitory"));
        game.Give("tomatoes", 6);
        game.Hold("banknotes", 10);
        // So many citizens leave no room for the 20 who arrive. The claim must fail and keep them
        // in the slot, though the tomatoes and banknotes are already spent.
        game.Hold("citizens", 10_000);
        game.Do(dormitory.OpenWindow);
        Press(game, "btn_start");
        Press(game, "btn_skip");
        Press(game, "btn_claim");
        Assert.True(dormitory.NeedClaim);
        Assert.Equal((0, 0), (game.Count("tomatoes"), game.Count("banknotes")));

        Assert.True(game.Sees("text_terminal_crowded"));
        Press(game, "btn_ok");
        game.Settle();
        // With the city emptied, the same slot can be claimed, and exactly 20 come, so the refused
        // claim added none of them.
        game.Hold("citizens", 0);
        game.Press("btn_claim");
        Assert.True(dormitory.EmptyContracts);
        Assert.Equal(20, game.Count("citizens"));
    }

    [Fact]
    public void CitizensAreOnlyLostWhenThePlayerAgreesAndTheIconsShowWhoCame()
    {
        using var game = PlayedGame.Start();
        var dormitory = game.Component<GenerationSlotsComponent>(game.Build("dormitory"));
        game.Give("tomatoes", 6);
        game.Do(dormitory.OpenWindow);
        Press(game, "btn_start");
        game.Skip(minutes: 10);
        // Leaves room for 13 of the 20 citizens, so the warning must name the other 7.
        int almostFull = game.Get<ICityParams>().MaxPassengers - 13;
        game.Hold("citizens", almostFull);
        Press(game, "btn_claim");
        game.Settle();
        Assert.Contains(game.Hands.Texts(), text => text.Contains("Citizens x7"));
        game.Press("btn_cancel");
        // Cancelling must change neither the number of citizens nor the waiting claim.
        Assert.Equal((almostFull, true), (game.Count("citizens"), dormitory.NeedClaim));

        // Listens from after the cancelled attempt, so the sum covers the agreed claim: 13 icons
        // for those who came, not 20.
        var icons = game.Hear<DropAnimationMessage>();
        Press(game, "btn_claim");
        Press(game, "btn_collect");
        game.Settle();
        Assert.Equal((almostFull + 13, false), (game.Count("citizens"), dormitory.NeedClaim));
        Assert.Equal(13, icons.Sum(icon => icon.DropInfo.Count));
    }

    [Fact]
    public void ASlotRestsAfterItsClaimAlsoOverACrash()
    {
        using var game = PlayedGame.Start();
        var mall = game.Component<GenerationSlotsComponent>(game.Build("mall"));
        // Gives the order a rest of 3600 seconds before its first run. The 58 minutes over the
        // restart and the 2 skipped later make up exactly that hour.
        mall.Slots[0].OrderData.Order.Behaviors.Add(new CooldownMetaBeh { Cooldown = 3600 });
        game.Hold("tomatoes", 24);
        game.Hold("banknotes", 8);
        game.Tap(mall.KeyObject);
        // The tomatoes suffice for two runs. Pressing the resting button must not start the
        // second, so 12 are left.
        Array.ForEach(["btn_start", "btn_skip", "btn_claim", "text_slot_rests"], key => Press(game, key));
        Assert.Equal(12, game.Count("tomatoes"));

        // The city has a mall before this one is built, so the name alone would not single out the
        // right building after the restart.
        int id = mall.KeyObject.Id;
        using var later = game.RestartAfterCrash(TimeSpan.FromMinutes(58));
        mall = later.Component<GenerationSlotsComponent>(later.Buildings("mall").Single(building => building.Id == id));
        // Calls the component directly, past the window, to show that the rest is enforced there
        // as well and not just by the button.
        later.Do(() => mall.StartContract(mall.Slots[0]));
        Assert.True(mall.EmptyContracts);

        later.Tap(mall.KeyObject);
        later.Skip(minutes: 2);
        Press(later, "btn_start");
        Assert.True(mall.Slots[0].Contract.IsRunning());
    }

    [Theory]
    [InlineData("mall", "btn_skip")]
    [InlineData("canteen-kitchen", "btn_speed_up")]
    public void ADoubleClickOnStartSpendsNoBanknotes(string name, string skipKey)
    {
        using var game = PlayedGame.Start();
        game.Give("tomatoes", 12);
        game.Give("flour", 6);
        game.Hold("banknotes", 100);
        game.TapPlate(game.Build(name));
        Press(game, "btn_start");
        // Clicks without settling, as the second half of a double click on the start button would.
        // The skip button takes that place but must not spend anything yet.
        game.Press(skipKey);
        Assert.Equal(100, game.Count("banknotes"));

        // After settling, the same button is meant in earnest, and at least one banknote must go.
        Press(game, skipKey);
        Assert.InRange(game.Count("banknotes"), 0, 99);
    }

    [Fact]
    public void LandThatIsNotOwnedIsShown()
    {
        using var game = PlayedGame.Start();
        // Opens the mall that the city starts with, whose land the player does not own. It offers
        // no start, just a button that closes the window to show the place.
        game.Do(game.Component<GenerationSlotsComponent>(game.Building("mall")).OpenWindow);
        game.Settle();
        Assert.False(game.Sees("btn_start"));
        Press(game, "btn_show_me");
        game.Settle();
        Assert.Null(game.TopWindow);
    }

    [Fact]
    public void ARefusedUpgradeLeavesThePlantWorkingAndAPaidOneGivesItsInputsBack()
    {
        using var game = PlayedGame.Start().WithRecyclingCamp();
        var plant = game.RecyclingPlant();
        game.Give(Waste, 20);
        game.Do(() => plant.StartContract(plant.Slots[0]));
        Upgrade(game, plant.OpenWindow);
        Assert.IsType<BankWindow>(game.TopWindow);
        // A refusal for want of eco coins must come before the running contract is touched;
        // otherwise the 20 waste inside would be lost or the run stopped.
        Assert.True(plant.Slots[0].Contract.IsRunning());

        game.CloseWindows();
        game.Give(EcoCoins, 60);
        Upgrade(game, plant.OpenWindow);
        Assert.Single(game.Buildings("recycling-plant-2"));
        // The paid upgrade ends the run, and its waste returns to stock in full.
        Assert.Equal(20, game.Count(Waste));
        Assert.IsType<BuildingCongratsWindow>(game.TopWindow);
    }

    [Fact]
    public void APlaceThatWasBoughtOutlastsAnUpgradeOfThePlant()
    {
        using var game = PlayedGame.Start().WithRecyclingCamp();
        var plant = game.RecyclingPlant();
        game.Hold("banknotes", 10);
        game.Give(EcoCoins, 60);
        game.Do(plant.OpenWindow);
        Press(game, "btn_unlock");
        Assert.Equal(0, game.Count("banknotes"));
        Press(game, "btn_upgrade");
        game.Settle();

        // Read from the upgraded building, since its slots must take over the purchase: two places
        // count as bought and the third does not.
        var slots = game.Component<GenerationSlotsComponent>(game.Building("recycling-plant-2")).Slots;
        Assert.Equal([true, true, false], slots.Select(slot => slot.WasBought));
    }

    [Fact]
    public void ADoubleClickSkipsOneRunOfTheToyFactory()
    {
        using var game = PlayedGame.Start().WithRecyclingCamp();
        var factory = game.ToyFactory();
        game.Give(Granules, factory.GetFuelCapacity());
        game.Give("banknotes", 10);
        game.Tap(factory.KeyObject);
        Press(game, "text_max");
        game.Settle();
        // Two clicks without settling between them. Ten toys to claim are the yield of one run, so
        // the second click had no effect.
        game.Press("btn_skip");
        game.Press("btn_skip");

        Assert.Equal(10, factory.GetCountToClaim());
    }

    [Fact]
    public void TheToyFactoryIsFilledSkippedAndEmptied()
    {
        using var game = PlayedGame.Start().WithRecyclingCamp();
        var factory = game.ToyFactory();
        // One granule more than fits: pressing the maximum twice must fill the factory once and
        // leave the surplus in stock.
        game.Give(Granules, factory.GetFuelCapacity() + 1);
        game.Give("banknotes", 10);
        game.Tap(factory.KeyObject);
        Press(game, "text_max");
        Press(game, "text_max");
        Assert.Equal(1, game.Count(Granules));

        Press(game, "btn_skip");
        Press(game, "btn_claim");
        Assert.Equal(10, game.Count(Toys));
        Assert.True(game.Sees("text_event_factory_waiting"));
    }

    [Fact]
    public void TheToyFactoryKeepsItsMaterialWithoutElectricityAndGivesItBackForAnUpgrade()
    {
        using var game = PlayedGame.Start().WithRecyclingCamp();
        var factory = game.ToyFactory();
        // This is the entity's own list, so adding to it changes what the next level demands in
        // this game, and clearing it lifts the demand again.
        var needs = game.Entity("toy-factory-2").Get<Building>()!.AdditionalParams;
        needs.Add(new() { BuildingConsumptionType = BuildingConsumptionTypes.ElectricityConsumption, Value = 10_000 });
        game.Give(EcoCoins, 100);
        game.Give(Granules, 5);
        game.Do(factory.AddFuel);
        var refusals = game.Hear<LimitedConsumptionMessage>();
        Upgrade(game, factory.OpenWindow);
        Assert.Single(refusals);
        // A refusal for electricity must leave the granules inside the factory; after the
        // successful upgrade they are found in stock instead.
        Assert.Equal(5, factory.GetFuelItem().Count);

        game.CloseWindows();
        needs.Clear();
        Upgrade(game, factory.OpenWindow);
        Assert.Single(game.Buildings("toy-factory-2"));
        Assert.Equal(5, game.Count(Granules));
    }

    /// <summary>
    /// Takes the opening action as a delegate, so plant and factory can share it. It does not check
    /// for success, since some callers expect a refusal.
    /// </summary>
    static void Upgrade(PlayedGame game, Action openWindow)
    {
        game.Do(openWindow);
        Press(game, "btn_upgrade");
        Press(game, "btn_ok");
        game.Settle();
    }

    static void Press(PlayedGame game, string key)
    {
        game.Settle();
        game.Press(key);
    }
}
