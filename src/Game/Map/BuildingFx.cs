/*
 * Plays pooled visual effects at a map object and keeps their handles in one list, so that one
 * Dispose gives back all that are held. Lift and Move add to that list. Land empties it first,
 * plays the closing effect with a sound, and empties it again a second later.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Dust, light and sound around a building that the player handles; an own one for each building.</summary>
public sealed class BuildingFx(IVfxSystem vfxSystem, IUISoundsSystem sounds, Tweens tweens) : IDisposable
{
    const string
        Start = "Prefabs/FX/Environment/p_vfx_edit_start",
        Drag = "Prefabs/FX/Environment/p_vfx_edit_move",
        Ground = "Prefabs/FX/Environment/p_vfx_edit_move_ground_fake",
        Finish = "Prefabs/FX/Environment/p_vfx_edit_finish";

    readonly List<PooledInstance<IVfx>> _handles = [];

    public void Lift(MapObject mapObject) => Play(Start, mapObject);

    public void Move(MapObject mapObject)
    {
        Play(Drag, mapObject);
        Play(Ground, mapObject);
    }

    public void Land(MapObject mapObject)
    {
        Dispose();
        Play(Finish, mapObject);
        sounds.PlayBuildingStand();
        tweens.Call(1, Dispose);
    }

    public void Dispose()
    {
        _handles.ForEach(handle => handle.Dispose());
        _handles.Clear();
    }

    /// <summary>Fits an effect to the ground of the building.</summary>
    void Play(string effect, MapObject mapObject)
    {
        if (vfxSystem.GetEffect(effect, out var vfx) is not { } handle) return;
        _handles.Add(handle);
        (mapObject.ViewTransform ?? mapObject.Transform).Add(vfx!.Transform);
        vfx.Transform.Rotation = Quaternion.Identity;
        // A building of width 2 and height 3 gives the scale (2, 1, 3): the effect spreads over
        // the ground plan but grows no taller.
        vfx.Transform.Scale = new(mapObject.Width, 1, mapObject.Height);
        vfx.Transform.Position = mapObject.GetVisualCenter() - new Vector3(0, 0.01f, 0);
        vfx.Play();
    }
}
