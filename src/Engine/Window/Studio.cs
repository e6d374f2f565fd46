using System.Numerics;
using Raylib_cs;

namespace Ostrevia.Engine;

/// <summary>A picture in memory: red, green, blue and opacity, with the opacity multiplied in, from the top row down.</summary>
public sealed record Photo(int Width, int Height, byte[] Pixels);

/// <summary>Takes pictures of models, in the light of the city and with nothing behind them. Needs an open window.</summary>
public sealed class Studio : IDisposable
{
    const int Samples = 3; // along each side of a pixel

    readonly Stage _stage = new();
    readonly World _world;
    readonly WorldRenderer _renderer;

    public Studio(GameWindow window)
    {
        _world = _stage.Root.Add(new World { IsTransparent = true });
        _renderer = new WorldRenderer(_world, window.Shaders);
        _world.Add(new ShadowGround());
    }

    /// <summary>Turn and tilt it for another side of the model.</summary>
    public Camera Camera => _world.Camera;

    /// <summary>Shows the front of a model as large as the picture allows. The model is destroyed afterwards.</summary>
    public Photo Take(Node3D model, int width, int height)
    {
        _world.Add(model);
        model.LocalRotation = Turn.Yaw(180); // as most stand in the city: with the front to the sun
        Camera.ScreenSize = new(width, height);
        Frame(model);

        using var target = new RenderTarget(width * Samples, height * Samples);
        _renderer.Draw(target, target.Width, target.Height, Quality.High, 0);
        model.Destroy();
        return new(width, height, Read(target, width, height));
    }

    public void Dispose()
    {
        _renderer.Dispose();
        _stage.Dispose();
    }

    /// <summary>Moves the camera to where the model just fills the picture.</summary>
    void Frame(Node3D model)
    {
        var meshes = new List<MeshNode>();
        model.FindAll(meshes);
        Vector3 right = Camera.Right;
        Vector3 up = Camera.Up;
        Vector3 forward = Camera.Forward;
        var corners = (from mesh in meshes from corner in CornersOf(
            mesh) select new Vector3(Vector3.Dot(corner, right), Vector3.Dot(corner, up), Vector3.Dot(corner, forward))).ToList();
        if (corners.Count == 0) return;

        var middle = (corners.Aggregate(Vector3.Min) + corners.Aggregate(Vector3.Max)) / 2;
        var spread = Camera.Spread;
        Camera.Pivot = right * middle.X + up * middle.Y + forward * middle.Z;
        Camera.Distance = 1.04f * corners.Max(corner => MathF.Max(
            MathF.Abs(corner.X - middle.X) / spread.X,
            MathF.Abs(corner.Y - middle.Y) / spread.Y) - (corner.Z - middle.Z));
    }

    static IEnumerable<Vector3> CornersOf(MeshNode node)
    {
        var (min, max) = node.Mesh.Bounds;
        for (int i = 0; i < 8; i++)
            yield return node.ToWorld(new((i & 1) == 0 ? min.X : max.X, (i & 2) == 0 ? min.Y : max.Y, (i & 4) == 0 ? min.Z : max.Z));
    }

    static unsafe byte[] Read(RenderTarget target, int width, int height)
    {
        var pixels = new byte[width * height * 4];
        byte* read = (byte*)Rlgl.ReadTexturePixels(target.Colour, target.Width, target.Height, PixelFormat.UncompressedR8G8B8A8);
        for (int i = 0; i < pixels.Length; i++)
        {
            int x = i / 4 % width, row = height - 1 - i / 4 / width, sum = 0;
            for (int sample = 0; sample < Samples * Samples; sample++)
                sum += read[((row * Samples + sample / Samples) * target.Width + x * Samples + sample % Samples) * 4 + i % 4];
            pixels[i] = (byte)(sum / (Samples * Samples));
        }

        Raylib.MemFree(read);
        return pixels;
    }
}
