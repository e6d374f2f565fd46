/*
 * Buys cottage after cottage in a played game until the editor warns that no road leads to the
 * place it offers. Each cottage placed before that must have a road.
 */
namespace Ostrevia.Game.Tests;

public sealed class RoadWarningTests
{
    [Fact]
    public void InAWalledInTownTheEditorSaysThatNoRoadLeadsToThePlace()
    {
        using var game = PlayedGame.Start();
        var editor = game.Get<ICityEditorController>();
        var cottage = game.Entity("little-cottage");
        var builder = game.Get<CityBuilderProvider>().New;
        var roads = game.Get<IRoadsService>();
        // Ends only with the warning; each pass without it uses up one more place at a road.
        while (true)
        {
            game.Send(new StartCityEditorNewBuilding(new(cottage.GetEntityPrefabName(), cottage, OnPlace: null, PlacingType.FromStore)));
            Assert.True(editor.IsActive);
            if (game.Sees("text_buildmode_no_road")) break;

            var placed = builder.MapObject!;
            game.Do(game.View<BuildingHUDView>().Save.Press);
            game.Settle();
            game.CloseWindows();
            Assert.True(roads.LeadsTo(placed.GetGround()!.Value));
        }

        Assert.True(game.Buildings(cottage).Count > 2);
    }
}
