namespace Ostrevia.Game;

public enum IdleTruckState { Idle, Driving, Unloading, Returning }

/// <summary>The delivery truck of a restaurant or shop. It is visible only during its trips.</summary>
public sealed class IdleTruck(KeyObject keyObject)
{
    public KeyObject KeyObject => keyObject;
    public IdleTruckState State { get; set; }
    public bool IsBusy => State is not IdleTruckState.Idle;
}

static class DeliveryMotions
{
    public const float Seconds = 0.3f;

    const float Tiny = 0.01f;

    /// <summary>Lets a thing grow out of the ground.</summary>
    public static void Appear(this Node3D thing)
    {
        thing.Active = true;
        thing.Stage?.Tweens.KillAll(thing);
        thing.LocalScale = new(Tiny);
        thing.ScaleTo(1)?.Eased(Eases.OutBack);
    }

    public static void Disappear(this Node3D thing) => thing.ScaleTo(Tiny);

    static Motion? ScaleTo(this Node3D thing, float scale) =>
        thing.Stage?.Tweens.To(() => thing.LocalScale.X, size => thing.LocalScale = new(size), scale, Seconds).On(thing);
}
