using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Keeps small things that come and go all the time, such as walking figures. A released one is hidden until its entity is needed again.
/// Removing it from the map would make buses and collector cars plan their routes anew.
/// </summary>
public sealed class VirtualObjectPool(IMapObjectSystem mapObjectSystem)
{
    readonly List<KeyObject> _hidden = [];

    public KeyObject Take(Entity entity, Vector3 position)
    {
        var taken = _hidden.Find(hidden => hidden.Entity == entity) ?? mapObjectSystem.AddVirtual(entity, position);
        _hidden.Remove(taken);
        taken.MapObject!.Place(position);
        taken.MapObject.Show();
        return taken;
    }

    public void Release(KeyObject taken)
    {
        taken.MapObject!.Hide();
        _hidden.Add(taken);
    }
}
