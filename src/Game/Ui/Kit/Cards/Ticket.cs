using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// A large card that looks like a ticket. A picture and the facts are at the top. Below them is a row of holes, as if to tear off the stub. The
/// stub has the button.
/// </summary>
public class Ticket : Button
{
    public Ticket(Vector2 size, float pictureHeight, float stubHeight)
    {
        StubHeight = stubHeight;
        Size = size;
        PressedScale = 1;
        HasSound = false;
        Picture = new Image { KeepsProportions = false, Inset = new(10, 10, 10, size.Y - 10 - pictureHeight) };
        Face = new Column { Inset = new(26, 10 + pictureHeight + 14, 26, stubHeight + 8), Spacing = 8, Stretch = true };
        Stub = new Column { Inset = new(26, size.Y - stubHeight + 18, 26, 22), Spacing = 12, Stretch = true, Align = Corner.Bottom };
        Add(Picture, Face, Stub);
        StateChanged();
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

    protected float StubHeight { get; }

    protected override void StateChanged()
    {
        bool isHovered = State is ControlState.Hovered or ControlState.Pressed;
        Surface = Tickets.Of(isHovered && Look is TicketState.Normal ? TicketState.Hovered : Look, StubHeight);
        ContentOffset = Vector2.Zero;
    }
}
