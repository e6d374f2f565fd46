using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Takes a value from a binder.</summary>
public interface IZCContentReceiver<in T>
{
    void SetContent(T content);
}

/// <summary>Passes each value to an action.</summary>
public class Receiver<T>(Action<T>? action = null) : IZCContentReceiver<T>
{
    Action<T>? _action = action;

    public void Setup(Action<T> action) => _action = action;

    public void SetContent(T content) => _action?.Invoke(content);
}

// Models use the receivers below to learn what the player does in a view.
public sealed class FloatReceiver : Receiver<float>;
/// <summary>Nothing in the game uses this class at present.</summary>
public sealed class Vector2Receiver : Receiver<Vector2>;
public sealed class BoolReceiver : Receiver<bool>;
public sealed class InputFieldReceiver : Receiver<string>;
public sealed class HorizontalSnapScrollReceiver : Receiver<int>;

/// <summary>Lets a model act on a click. The model is told which button was clicked, so that a hint can open beside that button.</summary>
public sealed class UIViewButtonReceiver : Receiver<Button>
{
    public void Setup(Action action) => Setup(_ => action());
}

// The receivers below show a value in a view. Many binders create such a receiver themselves when they are given a label, an image or another
// view.
public sealed class RichTextReceiver(Label label) : Receiver<string?>(text => label.Text = text ?? "");
public sealed class TextColorReceiver(Label label) : Receiver<Colour>(colour => label.Tint = colour);
public sealed class InputFieldTextReceiver(InputField field) : Receiver<string?>(text => field.Text = text ?? "");
public sealed class InputFieldPlaceholderReceiver(InputField field) : Receiver<string?>(text => field.Placeholder = text ?? "");
public sealed class ImageSpriteReceiver(Image image) : Receiver<Picture?>(picture => image.Picture = picture ?? image.Picture);
public sealed class ColorReceiver(params Image[] images) : Receiver<Colour>(colour => Array.ForEach(images, image => image.Tint = colour));
public sealed class CircleProgressReceiver(Image ring) : Receiver<float>(part => ring.Fill = Fill.Ring(part));
public sealed class SceneObjectVisibilityReceiver(params Node[] nodes) : Receiver<bool>(isOn => Array.ForEach(nodes, node => node.Active = isOn));
