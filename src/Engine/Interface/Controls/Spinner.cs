namespace Ostrevia.Engine;

/// <summary>A picture that turns while it is shown.</summary>
public class Spinner(Picture? picture = null) : Image(picture), IUpdated
{
    /// <summary>The speed in degrees a second. With a positive speed, the picture turns counter-clockwise.</summary>
    public float Speed { get; set; } = -300;

    public void Update(FrameTime time) => Rotation = (Rotation + Speed * time.Delta) % 360;
}
