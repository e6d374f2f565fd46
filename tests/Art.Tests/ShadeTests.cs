/*
 * Checks that ShadeStore darkens the corners of a mesh and can reuse shade saved in a file. Both
 * tests shade a fresh Yard with the same arguments, so differing vertices can only come from the
 * stored data.
 */
namespace Ostrevia.Art.Tests;

public sealed class ShadeTests
{
    readonly string _file = Path.GetTempFileName();

    [Fact]
    public void CornersBetweenWallsAreDark()
    {
        var mesh = Yard();
        new ShadeStore().Shade(mesh, 40, 2.2f, 0);

        // The shade is the top byte of the colour, read at the nearest corner that is not clearly
        // below the wanted height.
        int Shade(float x, float y, float z) =>
            (int)(mesh.Vertices
                .Where(corner => corner.Position.Y > y - .1f)
                .MinBy(corner => MathF.Abs(corner.Position.X - x) + MathF.Abs(corner.Position.Y - y) + MathF.Abs(corner.Position.Z - z)).Colour >> 24);
        Assert.InRange(Shade(0, 2, 0), 250, 255); // the top of the wall
        Assert.InRange(Shade(0, 0, .3f), 30, 180); // its foot
    }

    [Fact]
    public void ShadeIsFoundAgainAndADamagedFileDoesNoHarm()
    {
        var (store, baked) = (new ShadeStore(), Yard());
        store.Shade(baked, 40, 2.2f, 0);
        store.Save(_file);
        byte[] whole = File.ReadAllBytes(_file);
        whole[^1] ^= 64; // a changed byte tells what is read from what is baked
        File.WriteAllBytes(_file, whole);
        Assert.NotEqual(baked.Vertices, Read());

        // The cut also removes the changed byte. The store must now bake afresh and arrive at the
        // first result.
        File.WriteAllBytes(_file, whole[..^5]);
        Assert.Equal(baked.Vertices, Read());

        Engine.Vertex[] Read()
        {
            var mesh = Yard();
            new ShadeStore(_file).Shade(mesh, 40, 2.2f, 0);
            return mesh.Vertices;
        }
    }

    static Engine.MeshData Yard()
    {
        var casting = new Casting(far: false);
        var clay = new Clay(casting);
        clay.Block(0xFFFFFF, 4, 2, .4);
        clay.On(0, 1).Block(0xFFFFFF, 4, 2, .4);
        // Short edges give the foot of the wall corners of its own, which can hold a shade.
        casting.Parts[0].Lump.Cut(.5f);
        return casting.Parts[0].Lump.ToMesh();
    }
}
