/*
 * Requests the ship at a fixed berth and heading, and adds it to the world in the callback.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Places the cargo ship in the harbour.</summary>
public static class ShipInstaller
{
    const string PREFAB_NAME = "Prefabs/p937";

    static readonly Vector3 Berth = new(240, -2, 4);

    public static void AddShip(this ServicesSystem services) =>
        services.Get<IResourceSystem>().InstantiateAsync<Node3D>(PREFAB_NAME, Berth, Turn.Yaw(-90), ship =>
    {
        // The main scene is looked up only once a ship has arrived; null adds nothing.
        if (ship is not null) services.Get<IMainScene>().World.Add(ship);
    });
}
