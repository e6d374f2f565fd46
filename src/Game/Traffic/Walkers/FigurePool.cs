using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Little figures on foot. One that has done its walk is hidden until its entity is asked for again.</summary>
public sealed class FigurePool(IMapObjectSystem mapObjectSystem)
{
    readonly List<KeyObject> _hidden = [];

    public KeyObject Take(Entity entity, Vector3 position)
    {
        var figure = _hidden.Find(hidden => hidden.Entity == entity) ?? mapObjectSystem.AddVirtual(entity, position);
        _hidden.Remove(figure);
        figure.MapObject!.Place(position);
        figure.MapObject.Show();
        return figure;
    }

    public void Release(KeyObject figure)
    {
        figure.MapObject!.Hide();
        _hidden.Add(figure);
    }
}
