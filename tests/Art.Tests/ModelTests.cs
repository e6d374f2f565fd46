/*
 * Checks the models against the game's content: ground size, mesh soundness and weight, visible
 * upgrades, aircraft size, moving parts and scaffolds. The entities come from one world, built
 * from the repository's content folder and shared by the tests, while the shapes come from Models
 * by id or name. Tests that go through all buildings collect their faults first, so that one run
 * names every building that fails.
 */
using System.Numerics;
using Ostrevia.ContentBuilder;
using Ostrevia.Game;

namespace Ostrevia.Art.Tests;

public sealed class ModelTests
{
    /// <summary>How far a tree or an awning may stand out over the neighbour's ground.</summary>
    const float Overhang = .7f;

    static readonly ContentBuilder.World Game = new(new Content(Path.Combine(Repository(), "content")).Database.ToJson());

    [Fact]
    public void EveryBuildingStandsOnItsOwnGround()
    {
        var faults = new List<string>();
        foreach (var entity in Game.Entities)
        {
            if (entity.Get<Building>() is not { } size) continue;
            // A tile is 6 units wide, so a building of 3 x 4 tiles needs a ground of 18 x 24. A
            // model without a ground is not measured.
            if (!Models.Has(entity.Id)) faults.Add($"{entity.Id} {entity.Name}: no model");
            else if (Models.GroundOf(entity.Id) is { } ground && ground.Size != new Vector2(size.Width, size.Length) * 6)
                faults.Add($"{entity.Id} {entity.Name}: {size.Width} x {size.Length} tiles, but the model has {ground.Size / 6}");
        }

        Assert.Empty(faults);
    }

    [Fact]
    public void EveryModelIsSoundAndLight()
    {
        Models.Prepare(Models.Names);
        Assert.All(Models.Names, name =>
        {
            var model = Models.Form(name, 0);
            foreach (var part in model.Parts)
            {
                // One squared length tests all three coordinates, since a NaN or an infinity in
                // any of them makes it not finite. The shift drops the top byte of the packed
                // normal; if the other three are zero, it has no direction.
                Assert.All(part.Mesh.Fine.Vertices, corner => Assert.True(float.IsFinite(corner.Position.LengthSquared()) && corner.Normal << 8 != 0));
                Assert.True(part.Mesh.Far!.Triangles <= part.Mesh.Fine.Triangles);
            }

            // The lower limit of 1 makes an empty model fail as well.
            Assert.InRange(model.Parts.Sum(part => part.Mesh.Fine.Triangles), 1, 46_000);
            Assert.InRange(model.Parts.Sum(part => part.Mesh.Far!.Triangles), 1, 15_000);
            // This return ends the check of this one model only; the remaining names are still
            // checked.
            if (Models.GroundOf(name) is not { } ground) return;

            // On the apron, bridges reach over to the aircraft, and the stands join the taxiway.
            float aside = ground.Height == 24 ? 13 : Overhang;
            // The first part is the body, so moving parts may swing out over the ground's edge.
            // Bottom is the side with the smaller Z.
            var body = model.Parts[0].Mesh.Bounds;
            Assert.True(body.Min.X > ground.Left - aside
                && body.Max.X < ground.Right + aside
                && body.Min.Z > ground.Bottom - Overhang
                && body.Max.Z < ground.Top + Overhang,
                $"{body} leaves {ground}");
        });
    }

    /// <summary>A building that is upgraded must grow upwards, or gain a good part of its shapes.</summary>
    [Fact]
    public void EveryUpgradeShows()
    {
        var faults = new List<string>();
        foreach (var entity in Game.Entities)
        {
            // Runways and taxiways have no ground of their own: they grow in length.
            if (entity.GetUpgrade() is not { } next || Models.GroundOf(entity.Id) is null || entity.Get<Building>() is not { Level: > 0 }) continue;
            var before = Models.For(entity.Id).Pieces[0].Mesh;
            var after = Models.For(next.Id).Pieces[0].Mesh;
            // Either gain is enough. A body 10 high with 1000 triangles passes if its upgrade
            // reaches 11, or if it has at least 1080 triangles.
            if (after.Bounds.Max.Y < before.Bounds.Max.Y + 1 && after.Fine.Triangles < before.Fine.Triangles * 1.08) faults.Add($"{entity.Id} {entity.Name}");
        }

        Assert.True(faults.Count == 0, string.Join(", ", faults));
    }

    /// <summary>Stands and taxiways are laid out for aircraft up to 20 units wide and 18 long.</summary>
    [Fact]
    public void EveryAircraftHasAShapeOfItsOwnThatFitsAStand()
    {
        var aircraft = Game.Entities.Where(entity => entity.HasTag(GameConst.AIRCRAFT_TAG_ID));
        var bodies = aircraft.Select(entity => Models.For(entity.Id).Pieces[0].Mesh.Bounds).ToList();

        // The checks below would pass on an empty list, for instance if the tag matched nothing.
        Assert.NotEmpty(bodies);
        Assert.Distinct(bodies.Select(body => body.Size));
        // The lowest point must lie within .05 of height zero, so that the aircraft neither floats
        // nor sinks into the ground.
        Assert.All(bodies, body => Assert.True(body.Size.X <= 20 && body.Size.Z <= 18 && Math.Abs(body.Min.Y) < .05f, $"{body}"));
    }

    [Fact]
    public void MovingPartsAreNodes()
    {
        var turbine = Models.For(86);
        var rotor = turbine.Piece("rotor")!;
        Assert.InRange(rotor.Position.Y, 8, 11);
        Assert.Same(turbine.Piece("crane hook"), null);

        var site = Models.For(110);
        // The hook must hang from the crane's node, so that it moves along when the crane turns.
        Assert.Same(site.Piece("crane"), site.Piece("hook")!.Parent);
        // The crane's own Z axis must point straight up. Near allows for rounding in the rotation.
        Assert.Equal(Vector3.UnitY, Vector3.Transform(Vector3.UnitZ, site.Piece("crane")!.Rotation), Near);
    }

    /// <summary>Buildings beside the city lie on the other side of their origin, and so must their scaffolds.</summary>
    [Theory]
    [InlineData(414, 286)]
    [InlineData(415, 5609)]
    [InlineData(414, 5576)]
    [InlineData(411, 18)]
    public void ABuildingSiteCoversTheGroundOfWhatIsBuilt(int scaffold, int building)
    {
        var site = Models.For(scaffold);
        site.StandFor(building, 7);
        // The second call must leave the site as it is: fitting it again may not add to the first
        // shift or size.
        site.StandFor(building, 7);

        var (cover, ground) = (site.Find<Collider>()!, Models.GroundOf(building)!.Value);
        // These are the four corners of the collider at the height of its centre, half its size to
        // each side, taken into the world.
        var corners = from x in (float[])[-.5f, .5f] from z in (float[])[-.5f, .5f] select cover.ToWorld(cover.Centre + cover.Size * new Vector3(x, 0, z));
        Assert.All(corners, corner => Assert.True(ground.Grow(.01f).Contains(new(corner.X, corner.Z))));
    }

    /// <summary>
    /// The compiler fills in the path of this source file. The first ".." removes the file name,
    /// the other two leave Art.Tests and tests, so the sources must still lie where they were
    /// compiled.
    /// </summary>
    static string Repository([System.Runtime.CompilerServices.CallerFilePath] string file = "") => Path.GetFullPath(Path.Combine(file, "..", "..", ".."));

    static bool Near(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < .001f;
}
