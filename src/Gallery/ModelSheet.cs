using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Gallery;

/// <summary>
/// Shows models in rows: <c>models NAMES [back] [far] [row=5] [gap=14] [near=90] [tilt=34] [turn=270]</c>. Commas separate the names. A name
/// that ends in a star stands for all models whose names begin like this. "back" shows the models from behind, and "far" shows the simpler
/// forms that the game draws at a distance. The numbers are examples: they say how many models stand in a row, how far apart they stand, how
/// far away the camera is, how steeply it looks down, and by how many degrees each model is turned.
/// </summary>
static class ModelSheet
{
    public static void Make(string folder, string[] options)
    {
        int Number(
            string name,
            int otherwise) => int.Parse(options.FirstOrDefault(option => option.StartsWith(name + "="))?[(name.Length + 1)..] ?? $"{otherwise}");
        string[] names = [.. options[0].Split(',').SelectMany(Matching)];
        int row = Number("row", names.Length), gap = Number("gap", 14);

        Models.Shades = ShadeStore.FromAssets();
        using var stage = new Stage();
        using var window = new GameWindow(stage, "Gallery", 1600, 900, hidden: true);
        var world = stage.Root.Add(new World());
        world.Add(new Landscape(new Rect(-400, -400, 800, 800)));
        world.Camera.Distance = Number("near", 40 + gap * row);
        world.Camera.Tilt = Number("tilt", 34);
        Vector3 right = world.Camera.Right, deep = Vector3.Cross(right, Vector3.UnitY);
        int rows = (names.Length + row - 1) / row;
        for (int i = 0; i < names.Length; i++)
        {
            var clock = System.Diagnostics.Stopwatch.StartNew();
            var model = Models.Build(names[i].Split('/')[0], names[i].Contains('/') ? int.Parse(names[i].Split('/')[1]) : i);
            var body = model.Piece("")!.Mesh;
            Console.WriteLine($"{names[i]}: {body.Fine.Triangles} / {body.Far?.Triangles} triangles, "
                + $"{model.Children.Count} children, {clock.ElapsedMilliseconds} ms, {body.Bounds.Min:f1} to {body.Bounds.Max:f1}");
            var place = right * (i % row - (Math.Min(row, names.Length - i / row * row) - 1) / 2f) * gap + deep * ((rows - 1) / 2f - i / row) * gap * 1.3f;
            var turntable = world.Add(new Node3D { LocalPosition = place, LocalRotation = Turn.Yaw(Number("turn", options.Contains("back") ? 90 : 270)) });
            turntable.Add(model).LocalPosition = -body.Bounds.Centre with { Y = 0 };
            if (options.Contains("far"))
                foreach (var piece in model.Pieces) piece.Mesh = new Mesh(piece.Mesh.Far ?? piece.Mesh.Fine, material: piece.Mesh.Material);
        }

        stage.Frame(0.02f);
        window.SavePicture(Path.Combine(folder, "models.png"));
    }

    static IEnumerable<string> Matching(string name) => name.EndsWith('*') ? Models.Names.Where(other => other.StartsWith(name[..^1])) : [name];
}
