using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// A large card that looks like a ticket. A picture and the facts are at the top. Below them is a row of holes, as if to tear off the stub. The
/// stub has the button.
/// </summary>
public class Ticket : Button
{
    readonly float _pictureHeight;

    public Ticket(Vector2 size, float pictureHeight, float stubHeight)
    {
        _pictureHeight = pictureHeight;
        Size = size;
        PressedScale = 1;
        HasSound = false;
        Picture = new Image { KeepsProportions = false, Inset = new(10, 10, 10, size.Y - 10 - pictureHeight) };
        Face = new Column { Spacing = 8, Stretch = true };
        Stub = new Column { Spacing = 12, Stretch = true, Align = Corner.Bottom };
        Add(Picture, Face, Stub);
        StubHeight = stubHeight;
    }

    public Image Picture { get; }
    public Column Face { get; }
    public Column Stub { get; }

    public TicketState Look
    {
        get;
        set
        {
            field = value;
            StateChanged();
        }
    }

    /// <summary>Whether the ticket gets a golden rim under the pointer.</summary>
    protected bool ShowsPointer { get; init; } = true;

    /// <summary>The height of the part below the holes, in points. A ticket without a stub has no holes.</summary>
    protected float StubHeight
    {
        get;
        set
        {
            field = value;
            Face.Inset = new(26, 10 + _pictureHeight + 14, 26, value + 8);
            Stub.Inset = new(26, Height - value + 18, 26, 22);
            StateChanged();
        }
    }

    protected override void StateChanged()
    {
        bool isHovered = ShowsPointer && State is ControlState.Hovered or ControlState.Pressed;
        Surface = Tickets.Of(isHovered && Look is TicketState.Normal ? TicketState.Hovered : Look, StubHeight);
        ContentOffset = Vector2.Zero;
    }
}
