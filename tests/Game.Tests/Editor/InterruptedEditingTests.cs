/*
 * Checks that editing ends or goes on properly when something else happens to the building in
 * hand. The ground may be paved, the building sold, upgraded or removed, or a cancel may come in
 * the middle of an animation. Each test first brings a building into the editor's hands or sells
 * it, then causes the disturbance and looks for leftovers in the panel, the model or the world.
 */
using static Ostrevia.Game.Tests.TestCity;

namespace Ostrevia.Game.Tests;

/// <summary>Something interrupts the player while he works on a building.</summary>
public sealed class InterruptedEditingTests : IDisposable
{
    readonly TestCity _city = new(new MapStorageV1 { Buildings = [Placed(1, Flats, 1, 1), Placed(2, Cottage, 5, 5)] });

    World World => _city.Services.Get<IMainScene>().World;

    public void Dispose() => _city.Dispose();

    [Fact]
    public void ANewBuildingWhoseLastPlaceWasPavedIsGivenUp()
    {
        using var small = new TestCity(new ExpansionsStorageV1 { Expansions = [(0, 0)] });
        small.Build(Cottage);
        small.Hud.Roads.Press();
        // The loop walks through the only block of land row by row and paves it, so the waiting
        // cottage has no tile left when the player returns to the buildings.
        for (int i = 0; i < Expansion.Size * Expansion.Size; i++) small.Control.Tap((i % Expansion.Size, i / Expansion.Size));
        small.Hud.Buildings.Press();
        small.Wait(1);

        Assert.False(small.Editor.IsActive);
        Assert.Null(small.Services.Get<IMainScene>().World.Find<BuildingMotion>());
    }

    [Fact]
    public void ThePanelLeavesWithABuildingThatIsCancelledWhileItTurns()
    {
        _city.Control.Hold(_city.Building(1).MapObject!);
        // The short waits make the turn begin during the lift and the cancel come during the turn.
        // The panel must still go away.
        _city.Wait(0.1f);
        _city.Hud.Turn.Press();
        _city.Wait(0.1f);
        _city.Hud.Cancel.Press();
        _city.Wait(1);

        Assert.False(_city.Hud.Save.IsOn);
    }

    [Fact]
    public void ABuildingThatIsGoneIsNeitherSoldNorStored()
    {
        var cottage = _city.Building(2).MapObject!;
        var seller = _city.Services.Get<ICityBuilderSeller>();
        // The first sale brings 50 coins to an empty inventory. The later calls with the same
        // object must return false and change neither number.
        Assert.True(seller.TrySell(cottage));

        Assert.False(seller.TrySell(cottage));
        Assert.False(_city.Services.Get<ICityBuilderStore>().TryStore(cottage));
        Assert.Equal((50, 0), (_city.Count(Coins), _city.Count(Cottage)));
    }

    [Fact]
    public void AHeldBuildingStaysBrightWithANewModel()
    {
        var flats = _city.Building(1).MapObject!;
        _city.Control.Hold(flats);
        // The upgrade swaps the model of a building in the air, so the brightness must be passed
        // on to the new mesh.
        _city.Services.Get<IUpgradeBuildingSystem>().Upgrade(flats.KeyObject!, TallFlats, false);

        Assert.True(flats.ViewTransform!.Find<MeshNode>()!.StaysBright);
    }

    [Fact]
    public void AHeldBuildingAboveAnotherStaysRedAndKeepsItsStreaksWithANewModel()
    {
        var flats = _city.Building(1).MapObject!;
        _city.Control.Hold(flats);
        _city.Control.Tap((5, 5));
        // The red colour and its return on the new model are given half a second to appear.
        _city.Wait(0.5f);
        Assert.True(flats.ViewTransform!.Find<MeshNode>()!.IsRed);

        _city.Services.Get<IUpgradeBuildingSystem>().Upgrade(flats.KeyObject!, TallFlats, false);
        _city.Wait(0.5f);

        Assert.True(flats.ViewTransform!.Find<MeshNode>()!.IsRed);
        Assert.NotNull(flats.ViewTransform.Find<AirStreaks>());
    }

    [Fact]
    public void AHeldBuildingThatTheGameRemovesEndsItsEditing()
    {
        int finished = 0;
        _city.Services.Get<IMapObjectDispatcher>().EditFinished += _ => finished++;
        _city.Control.Hold(_city.Building(1).MapObject!);
        // The removal comes from the game and not from the panel, yet it must report the end of
        // editing exactly once and take the grid away.
        _city.Objects.Remove(_city.Building(1));
        _city.Wait(1);
        Assert.Equal(1, finished);
        Assert.DoesNotContain(World.Children, child => child.Name == "building_grid");

        // The next building can be lifted by a plain tap, so the editor is not stuck on the one
        // that is gone.
        _city.Control.Tap(_city.Building(2).MapObject!);
        _city.Wait(1);
        Assert.True(_city.Hud.Save.IsOn);
    }
}
