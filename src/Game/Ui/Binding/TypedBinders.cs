using System.Numerics;

namespace Ostrevia.Game;

// One line for each kind of value, so that view models read as a list of what goes where.

public sealed class StringBinder(IZCObservable<string?> text, IZCContentReceiver<string?> receiver) : ValueBinder<string?>(text, receiver)
{
    public StringBinder(IZCObservable<string?> text, Label label) : this(text, new RichTextReceiver(label)) { }
}

public sealed class SpriteBinder(IZCObservable<Picture?> sprite, Image image) : ValueBinder<Picture?>(sprite, new ImageSpriteReceiver(image));

/// <summary>Shows and hides a view, unless another receiver is given.</summary>
public sealed class BoolBinder(IZCObservable<bool> value, IZCContentReceiver<bool> receiver) : ValueBinder<bool>(value, receiver)
{
    public BoolBinder(IZCObservable<bool> value, params Node[] shown) : this(value, new SceneObjectVisibilityReceiver(shown)) { }
}

public sealed class IntBinder(IZCObservable<int> value, Action<int> receive) : ValueBinder<int>(value, receive);
public sealed class FloatBinder(IZCObservable<float> value, Action<float> receive) : ValueBinder<float>(value, receive);
public sealed class Vector2Binder(IZCObservable<Vector2> value, Action<Vector2> receive) : ValueBinder<Vector2>(value, receive);
public sealed class Vector3Binder(IZCObservable<Vector3> value, Action<Vector3> receive) : ValueBinder<Vector3>(value, receive);
public sealed class ColorBinder(IZCObservable<Colour> colour, params Image[] images) : ValueBinder<Colour>(colour, new ColorReceiver(images));
public sealed class StringColorBinder(IZCObservable<Colour> colour, Label label) : ValueBinder<Colour>(colour, new TextColorReceiver(label));
public sealed class SliderBinder(IZCObservable<float> part, Bar bar) : ValueBinder<float>(part, value => bar.Part = value);
public sealed class CircleProgressBinder(IZCObservable<float> part, Image ring) : ValueBinder<float>(part, new CircleProgressReceiver(ring));
public sealed class InputFieldTextBinder(IZCObservable<string?> text, InputField field) : ValueBinder<string?>(text, new InputFieldTextReceiver(field));
public sealed class InputFieldPlaceholderBinder(IZCObservable<string?> text, InputField field) : ValueBinder<string?>(text, new InputFieldPlaceholderReceiver(field));

/// <summary>Hands each clicked button to the model.</summary>
public sealed class ButtonBinder(Button button, IZCContentReceiver<Button> receiver) : IZCBinder
{
    public void Bind() => button.Clicked += Click;

    public void Unbind() => button.Clicked -= Click;

    void Click() => receiver.SetContent(button);
}
