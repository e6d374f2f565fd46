using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrevia.Engine;

/// <summary>
/// A picture in memory: red, green, blue and opacity of each pixel, from the top row down. The colours are multiplied by the opacity.
/// </summary>
public sealed record Photo(int Width, int Height, byte[] Pixels);

/// <summary>Takes pictures of models, in the light of the city and with nothing behind them. The studio needs an open window.</summary>
public sealed class Studio : IDisposable
{
    /// <summary>This factor leaves a little room around the model for its shadow.</summary>
    const float Margin = 1.06f;

    /// <summary>Photos with more pixels than this take fewer samples for each pixel.</summary>
    const int SmallPhoto = 256 * 256;

    readonly Stage _stage = new();
    readonly World _world;
    readonly WorldRenderer _renderer;
    readonly GraphicsCard _card;

    public Studio(GameWindow window)
    {
        _world = _stage.Root.Add(new World { IsTransparent = true });
        _card = window.Shaders.Card;
        _renderer = new WorldRenderer(_world, window.Shaders);
        _world.Add(new ShadowGround());
    }

    /// <summary>Turn and tilt this camera to see another side of the model.</summary>
    public Camera Camera => _world.Camera;

    /// <summary>Takes a photo of the front of a model, as large as the picture allows. The model is destroyed afterwards.</summary>
    public Photo Take(Node3D model, int width, int height)
    {
        var meshes = MeshesOf(model);
        var newOnCard = meshes.ConvertAll(node => node.Mesh).FindAll(mesh => !mesh.IsOnCard);
        _world.Add(model);
        model.LocalRotation = Turn.Yaw(180); // turns the front to the sun, as most models stand in the city
        Camera.ScreenSize = new(width, height);
        Frame(meshes);

        int samples = width * height > SmallPhoto ? 2 : 3; // along each side of a pixel
        using var target = new RenderTarget(_card, width * samples, height * samples);
        _renderer.Draw(target, target.Width, target.Height, Quality.High, 0);
        model.Destroy();

        // The shop shows hundreds of things that are never built. Their meshes must not stay on the graphics card.
        foreach (var mesh in newOnCard) mesh.LeaveCard();
        return new(width, height, Read(target, samples));
    }

    public void Dispose()
    {
        _renderer.Dispose();
        _stage.Dispose();
    }

    static List<MeshNode> MeshesOf(Node3D model)
    {
        var meshes = new List<MeshNode>();
        model.FindAll(meshes);
        return meshes;
    }

    /// <summary>Moves the camera so that the meshes just fill the picture.</summary>
    void Frame(List<MeshNode> meshes)
    {
        var corners = CornersOf(meshes);
        if (corners.Count == 0) return;

        // Each side of the view is a plane that touches the model. The eye stands where opposite planes meet.
        var spread = Camera.Spread / Margin;
        var high = new Vector2(float.MinValue);
        var low = new Vector2(float.MaxValue);
        foreach (var corner in corners)
        {
            high = Vector2.Max(high, new Vector2(corner.X, corner.Y) - spread * corner.Z);
            low = Vector2.Min(low, new Vector2(corner.X, corner.Y) + spread * corner.Z);
        }

        var middle = (high + low) / 2;
        var back = (high - low) / 2 / spread;
        float depth = corners.Average(corner => corner.Z);
        Camera.Pivot = Camera.Right * middle.X + Camera.Up * middle.Y + Camera.Forward * depth;
        Camera.Distance = depth + MathF.Max(back.X, back.Y);
    }

    /// <summary>
    /// Finds the corners of all visible meshes, measured along the camera's right, up and forward. Meshes of <see cref="Material.Glow"/>, such
    /// as beams and trails, do not count.
    /// </summary>
    List<Vector3> CornersOf(List<MeshNode> meshes)
    {
        var toCamera = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Camera.Rotation));
        var corners = new List<Vector3>();
        foreach (var node in meshes.Where(node => node is { IsOn: true, Mesh.Material: not Material.Glow }))
        {
            var pose = node.Pose * toCamera;
            foreach (var vertex in node.Mesh.Fine.Vertices) corners.Add(Vector3.Transform(vertex.Position, pose));
        }

        return corners;
    }

    /// <summary>Reads the photo from the card. Each pixel is the mean of its samples.</summary>
    unsafe byte[] Read(RenderTarget target, int samples)
    {
        int width = target.Width / samples, height = target.Height / samples, count = samples * samples;
        var pixels = new byte[width * height * 4];
        byte* read = (byte*)NativeMemory.Alloc((nuint)(target.Width * target.Height), 4);
        _card.Bind(target.Colour);
        _card.GetTexImage(TextureTarget.Texture2D, 0, PixelFormat.Rgba, PixelType.UnsignedByte, read);
        for (int pixel = 0; pixel < width * height; pixel++)
        {
            byte* first = read + ((height - 1 - pixel / width) * target.Width + pixel % width) * samples * 4;
            for (int channel = 0; channel < 4; channel++)
            {
                int sum = 0;
                for (int y = 0; y < samples; y++)
                    for (int x = 0; x < samples; x++) sum += first[(y * target.Width + x) * 4 + channel];
                pixels[pixel * 4 + channel] = (byte)(sum / count);
            }
        }

        NativeMemory.Free(read);
        return pixels;
    }
}
