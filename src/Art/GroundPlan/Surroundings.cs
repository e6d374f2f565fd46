using System.Numerics;
using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>
/// The scenery that stands around every city and never changes, for example the bridges, the harbour and the promenade. All places are
/// coordinates of the world.
/// </summary>
public sealed class Surroundings : Node3D
{
    const float PromenadeLine = -5.5f;

    static readonly (float X, float Z)[] Groves = [(53, 14), (73, 13), (99, 14), (20, 245), (40, 246), (60, 247)];

    /// <summary>Rows of trees beside the main road and the highway, and behind the promenade.</summary>
    static readonly Way[] Avenues =
    [
        new(0, (7.2f, 12), (7.2f, 72)), new(0, (7.4f, 242), (7.4f, 420)),
        new(0, (-1.4f, -27), (-1.4f, -58)), new(0, (-1.4f, -68), (-1.4f, -230)), new(0, (7.4f, -27), (7.4f, -78)), new(0, (7.4f, -88), (7.4f, -230)),
        new(0, (-96, -1.8f), (-3, -1.8f)),
    ];

    public Surroundings()
    {
        Name = "surroundings";
        foreach (string inWorldPlaces in (string[])["paving", "tracks", "depot", "harbour"]) Set(inWorldPlaces, 0, 0);
        Set("bridge", RoadPlan.MainRoad, WaterPlan.Narrows);
        Set("bridge", RoadPlan.HarbourBridge, WaterPlan.Narrows);
        Set("rail bridge", RailPlan.AirportLine, WaterPlan.Narrows);
        Set("single crossing", RailPlan.AirportLine, RoadPlan.HarbourRoad);
        Set("double crossing", (RailPlan.LeftLine + RailPlan.RightLine) / 2, RoadPlan.FestivalRoad);

        Set("fountain garden", 17.5f, 30.5f);
        Set("car park", 37, 2.5f);
        for (int i = 0; i < 8; i++) Set("promenade", -(i + 0.5f) * Gardens.PromenadeLength, PromenadeLine, 180, form: i % 2);

        Set("helipad", AirfieldPlan.Helipad.X, AirfieldPlan.Helipad.Y);
        Set("fuel tanks", 114, 22.5f);
        foreach (float z in (float[])[112, 208]) Set("windsock", 120, z);
        foreach (var (x, z) in Groves) Set("grove", x, z, x * 37);
        foreach (var avenue in Avenues) Plant(avenue);
    }

    /// <summary>Makes scenery from a model that has only one piece. Taps and the pointer ignore the scenery.</summary>
    public static MeshNode Piece(string name, Vector2 place, float turn = 0, int form = 0) => new(Models.Form(name, form).Parts[0].Mesh)
    {
        Name = name,
        LocalPosition = new(place.X, 0, place.Y),
        LocalRotation = Turn.Yaw(turn),
        Shadow = Models.RecipeOf(name).Shadow,
    };

    void Set(string name, float x, float z, float turn = 0, int form = 0) => Add(Piece(name, new(x, z), turn, form));

    /// <summary>Plants an avenue. Its trees are of the same kinds as those of the forest, so that all of them are drawn together.</summary>
    void Plant(Way avenue)
    {
        foreach (var (i, (place, _)) in avenue.Every(4).Index())
        {
            var kind = i % 2 == 0 ? Trees.Poplars : Trees.Rounds;
            Add(new MeshNode(kind.Forms[i % kind.Forms.Count])
            {
                LocalPosition = new(place.X, 0, place.Y),
                LocalScale = new(0.62f),
                TintA = kind.Leaves[i / 2 % kind.Leaves.Count],
            });
        }
    }
}
