using System.Numerics;

namespace Ostrevia.Game;

// Binders for the frequent kinds of values. With them, a view model reads as a list that says which value goes where.

public sealed class StringBinder(IZCObservable<string?> text, IZCContentReceiver<string?> receiver) : ValueBinder<string?>(text, receiver)
{
    public StringBinder(IZCObservable<string?> text, Label label) : this(text, new RichTextReceiver(label)) { }
}

public sealed class SpriteBinder(IZCObservable<Picture?> sprite, Image image) : ValueBinder<Picture?>(sprite, new ImageSpriteReceiver(image));

/// <summary>
/// Shows views while a value is true, and hides them while it is false. With a receiver instead of views, the value goes to the receiver.
/// </summary>
public sealed class BoolBinder(IZCObservable<bool> value, IZCContentReceiver<bool> receiver) : ValueBinder<bool>(value, receiver)
{
    public BoolBinder(IZCObservable<bool> value, params Node[] shown) : this(value, new SceneObjectVisibilityReceiver(shown)) { }
}

public sealed class IntBinder(IZCObservable<int> value, Action<int> receive) : ValueBinder<int>(value, receive);
public sealed class FloatBinder(IZCObservable<float> value, Action<float> receive) : ValueBinder<float>(value, receive);
/// <summary>Nothing in the game uses this class at present.</summary>
public sealed class Vector2Binder(IZCObservable<Vector2> value, Action<Vector2> receive) : ValueBinder<Vector2>(value, receive);
public sealed class ColorBinder(IZCObservable<Colour> colour, params Image[] images) : ValueBinder<Colour>(colour, new ColorReceiver(images));
public sealed class StringColorBinder(IZCObservable<Colour> colour, Label label) : ValueBinder<Colour>(colour, new TextColorReceiver(label));
public sealed class SliderBinder(IZCObservable<float> part, Bar bar) : ValueBinder<float>(part, value => bar.Part = value);
public sealed class CircleProgressBinder(IZCObservable<float> part, Image ring) : ValueBinder<float>(part, new CircleProgressReceiver(ring));
public sealed class InputFieldTextBinder(IZCObservable<string?> text, InputField field) : ValueBinder<string?>(text, new InputFieldTextReceiver(field));
public sealed class InputFieldPlaceholderBinder(
    IZCObservable<string?> text,
    InputField field) : ValueBinder<string?>(text, new InputFieldPlaceholderReceiver(field));

/// <summary>Tells the model which button was clicked.</summary>
public sealed class ButtonBinder(Button button, IZCContentReceiver<Button> receiver) : IZCBinder
{
    public void Bind() => button.Clicked += Click;

    public void Unbind() => button.Clicked -= Click;

    void Click() => receiver.SetContent(button);
}

/// <summary>Tells the model what the player types: letter by letter, or when he has finished.</summary>
public sealed class InputFieldBinder(InputField field, InputFieldReceiver receiver, bool onlyFinished = false) : IZCBinder
{
    public void Bind()
    {
        if (onlyFinished) field.Ended += receiver.SetContent;
        else field.Changed += receiver.SetContent;
    }

    public void Unbind()
    {
        field.Ended -= receiver.SetContent;
        field.Changed -= receiver.SetContent;
    }
}

public sealed class ObservableSliderBinder(Slider slider, FloatReceiver receiver) : IZCBinder
{
    public void Bind() => slider.Changed += receiver.SetContent;

    public void Unbind() => slider.Changed -= receiver.SetContent;
}

/// <summary>Tells the model which page the player sees.</summary>
public sealed class HorizontalSnapScrollBinder(PagedScrollView scroll, HorizontalSnapScrollReceiver receiver) : IZCBinder
{
    public void Bind() => scroll.PageShown += receiver.SetContent;

    public void Unbind() => scroll.PageShown -= receiver.SetContent;
}

/// <summary>Remembers in the model how far a list was scrolled, and scrolls there when the list is shown again.</summary>
public sealed class ScrollPositionBinder(ObservableVector2 position, ScrollView scroll) : IZCBinder
{
    public void Bind()
    {
        scroll.StopMoving();
        scroll.LayOutNow();
        scroll.Offset = position.Value;
        scroll.Moved += Remember;
    }

    public void Unbind() => scroll.Moved -= Remember;

    void Remember() => position.Value = scroll.Offset;
}
