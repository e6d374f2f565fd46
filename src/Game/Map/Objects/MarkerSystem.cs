/*
 * Shows effects at a key object or at a position on the map. A request first ends the previous
 * mark, then takes each effect from the effect system, puts it in place and plays it. The handles
 * of the effects being shown are kept in one list, and disposing of them ends the mark.
 * AddMarkerSystem registers asset builders under their keys, next to the services.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Marks things on the map, one at a time.</summary>
public interface IMarkerSystem
{
    void MarkKeyObject(KeyObject keyObject);
    void MarkKeyObjectWithFirework(KeyObject keyObject);
    void MarkWithCustomVfx(Vector3 position, string effect);
    void UnmarkKeyObject();

    // Nothing in the game uses the method below.
    void MarkKeyObjectWithCustomVfx(KeyObject keyObject, string effect);
}

public sealed class MarkerSystem(IVfxSystem vfxSystem) : IMarkerSystem
{
    public const string Firework = "Prefabs/FX/firework";

    /// <summary>
    /// Holds two handles for one mark when the firework plays together with the ground highlight.
    /// </summary>
    readonly List<PooledInstance<IVfx>> _handles = [];

    public void MarkKeyObject(KeyObject keyObject) => Mark(keyObject, GroundHighlight.KeyOf(keyObject.MapObject?.Size ?? default));

    public void MarkKeyObjectWithFirework(KeyObject keyObject) =>
        Mark(keyObject, GroundHighlight.KeyOf(keyObject.MapObject?.Size ?? default, festive: true), Firework);

    public void MarkKeyObjectWithCustomVfx(KeyObject keyObject, string effect) => Mark(keyObject, effect);

    public void MarkWithCustomVfx(Vector3 position, string effect)
    {
        UnmarkKeyObject();
        Play(effect, position.ToX0Z(), Quaternion.Identity);
    }

    public void UnmarkKeyObject()
    {
        _handles.ForEach(handle => handle.Dispose());
        _handles.Clear();
    }

    void Mark(KeyObject keyObject, params ReadOnlySpan<string> effects)
    {
        UnmarkKeyObject();
        // The old mark is gone even when the object has no map object, and then nothing new is
        // shown.
        if (keyObject.MapObject is not { } mapObject) return;
        var place = keyObject.Entity.HasTag(GameConst.TRUCK_TAG_ID) ? mapObject.Transform.Position.ToX0Z() : mapObject.GetMarkerPosition();
        // A size of 3 x 2 adds a quarter turn to the object's own rotation, while 2 x 3 and 2 x 2
        // add none.
        var rotation = mapObject.Transform.Rotation * Turn.Yaw(mapObject.Size.X > mapObject.Size.Y ? 90 : 0);
        foreach (string effect in effects) Play(effect, place, rotation);
    }

    void Play(string effect, Vector3 position, Quaternion rotation)
    {
        if (vfxSystem.GetEffect(effect, out var vfx) is not { } handle) return;
        _handles.Add(handle);
        vfx!.Transform.Position = position;
        vfx.Transform.Rotation = rotation;
        vfx.Play();
    }
}

public static class MarkerSystemRegister
{
    public static void AddMarkerSystem(this ServicesSystem services)
    {
        GroundHighlight.Register();
        Assets.Add(MarkerSystem.Firework, () => new Firework());
        Assets.Add(InterfaceHighlight.Key, () => new InterfaceHighlight());
        services.Add<IMarkerSystem, MarkerSystem>();
        services.Add<IMarkerUISystem, MarkerUISystem>();
    }
}
