/*
 * Checks that the city moves, steams and lights up as its state demands. Tests of the whole city
 * start a PlayedGame and look at named pieces of the building models, while the garage test needs
 * just a Stage and one model. Movement is judged by comparing a piece with its rest position after
 * some time, so each test lets frames pass between a change and its check. The last test reads
 * animation steps from JSON without any scene.
 */
using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game.Tests;

public class LivingCityTests
{
    [Fact]
    public void TheCityLivesByItself()
    {
        using var game = PlayedGame.Start();
        var world = game.Services.Get<IMainScene>().World;
        var pieces = new List<MeshNode>();
        world.FindAll(pieces);
        var policeman = pieces.Single(piece => piece.Name == "policeman");
        var sign = pieces.Single(piece => piece.Name == "sign");
        var patrol = new HashSet<Vector3>();
        bool signMoved = false;
        // A minute of play in steps of 0.1 seconds. The sign may be at rest at any single look, so
        // one movement in the whole minute is enough.
        for (int i = 0; i < 600; i++)
        {
            game.Wait(0.1f);
            patrol.Add(policeman.LocalPosition);
            signMoved |= sign.LocalRotation != Quaternion.Identity || sign.LocalPosition != Vector3.Zero;
        }

        Assert.True(patrol.Count > 100);
        Assert.True(signMoved);
        Assert.Contains(world.Children, node => node.Name == "p937");
        Assert.True(game.Stage.Mixer.LevelOf(SoundGroup.Music) > 0);

        var lights = pieces.Single(piece => piece.Name == "approach lights");
        game.Services.Get<IAirportLightDecorationManager>().TurnOnLights(0);
        Assert.True(lights.IsOn);
        game.Services.Get<IAirportLightDecorationManager>().TurnOffLights(0);
        // Index 1 has no lights here: the call must neither throw nor light those of index 0.
        game.Services.Get<IAirportLightDecorationManager>().TurnOnLights(1); // not built yet
        Assert.False(lights.IsOn);
    }

    [Fact]
    public void EachSceneMovesItsPieceAndBringsItBack()
    {
        using var game = PlayedGame.Start();
        (string Building, string[] Pieces)[] stages =
        [
            ("central-park", ["kite", "ducks"]), ("city-hall", ["flag", "guard"]), ("little-cottage", ["weathercock", "weathercock"]),
        ];
        foreach (var (name, pieces) in stages)
        {
            var building = game.Building(name);
            for (int i = 0; i < pieces.Length; i++)
            {
                var piece = ((ModelNode)building.MapObject!.ViewTransform!).Piece(pieces[i])!;
                // TryPlay may refuse at first, so it is repeated until the scene begins.
                game.WaitUntil(() => game.Get<GameAnimationService>().TryPlay(building, i));
                game.Wait(0.3f);
                Assert.False(IsAtRest(piece), $"{pieces[i]} of the {name}");
                game.WaitUntil(() => IsAtRest(piece), 15);
            }
        }

        // A quaternion and its negative are the same rotation, hence the absolute value. 0.99999
        // allows about half a degree, while position and scale must be back exactly.
        static bool IsAtRest(Node3D piece) =>
            piece.LocalPosition == Vector3.Zero && piece.LocalScale == Vector3.One && MathF.Abs(piece.LocalRotation.W) > 0.99999f;
    }

    [Fact]
    public void ChimneysSteamWhileThereIsWork()
    {
        using var game = PlayedGame.Start();
        var grill = game.Build("harbour-grill");
        Assert.True(Steams(grill));
        var roads = game.Get<IRoadsService>();
        // Without a road beside it the grill can't work, so its steam must stop.
        game.Do(() => roads.GetRoadsAroundRect(grill.MapObject!.GetGround()!.Value).ForEach(road => roads.RemoveRoad(road.Tile)));
        Assert.False(Steams(grill));

        var refinery = game.Building("oil-refinery");
        // With plenty of both fuels the refinery has nothing to make. Running out of diesel alone
        // must start it again.
        game.Hold("kerosene", 10_000);
        game.Hold("diesel", 10_000);
        game.Settle();
        Assert.False(Steams(refinery));
        game.Hold("diesel", 0);
        game.Settle();
        Assert.True(Steams(refinery));

        static bool Steams(KeyObject building) => ((ModelNode)building.MapObject!.ViewTransform!).Piece("steam")!.IsOn;
    }

    [Fact]
    public void AGarageThatShutsWhileItOpensEndsShutAndRed()
    {
        var stage = new Stage();
        var office = stage.Root.Add(new World()).Add(Models.Build("p2361"));
        office.Move();
        var door = office.Piece("door")!;
        var green = office.Piece("green light")!;
        var red = office.Piece("red light")!;
        // Noted before anything moves, since the door must later return to exactly this place.
        var shut = (door.LocalPosition, door.LocalRotation);
        var animator = office.Find<IMapObjectAnimator>()!;

        animator.Play();
        // Half a second catches the door on its way: it has moved, but the light stays red until
        // it is open.
        Play(0.5f);
        Assert.True(red.Active && !green.Active && door.LocalPosition != shut.LocalPosition);
        animator.Stop();
        Play(1.5f);
        Assert.Equal(shut, (door.LocalPosition, door.LocalRotation));
        Assert.True(red.Active && !green.Active);

        animator.Play();
        Play(1.5f);
        Assert.True(green.Active && !red.Active);

        // Reversed twice with no frame between, the last call must win and the garage ends open.
        animator.Stop();
        animator.Play();
        Play(1.5f);
        Assert.True(green.Active && door.LocalPosition != shut.LocalPosition);

        void Play(float seconds)
        {
            // Counts in the stage's time, so the 1.5 seconds used above are frames and not real
            // waiting.
            for (double end = stage.Now + seconds; stage.Now < end;) stage.Frame(0.05f);
        }
    }

    /// <summary>
    /// The rows show what is filled in: a missing type is 0, a quoted duration may have an exponent
    /// (1e1 is 10), and a missing vector or one with two parts becomes 1;1;1. The bare number in
    /// the third row reads as 0.
    /// </summary>
    [Theory]
    [InlineData("""[{"type":0,"duration":"2","vector3":"0;1;0"}]""", 0, 2, "0;1;0")]
    [InlineData("""[{"duration":"1e1","vector3":"-1.5;0;2"}]""", 0, 10, "-1.5;0;2")]
    [InlineData("""[{"type":1,"duration":2,"vector3":"0;90"}]""", 1, 0, "1;1;1")]
    [InlineData("""[{"type":5,"duration":"3"}]""", 5, 3, "1;1;1")]
    public void AStepOfASceneIsRead(string text, int type, float duration, string goal)
    {
        var step = Assert.Single(GameAnimationElement.LoadFromJson(text));
        Assert.Equal((type, duration, goal), (step.Type, step.Duration, step.Vector3.AsString()));
    }
}
