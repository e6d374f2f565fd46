using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Keeps small things that often appear and disappear, such as walking figures. A thing that is released is only hidden, until a thing of the
/// same kind is needed. If it were removed from the map, buses and collector cars would plan their routes anew.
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
