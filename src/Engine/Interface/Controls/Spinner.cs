namespace Ostrevia.Engine;

/// <summary>A picture that turns as long as it is shown.</summary>
public class Spinner(Picture? picture = null) : Image(picture), IUpdated
{
    /// <summary>Degrees a second, counter-clockwise.</summary>
    public float Speed { get; set; } = -300;

    public void Update(FrameTime time) => Rotation = (Rotation + Speed * time.Delta) % 360;
}
