namespace Ostrevia.Game;

/// <summary>
/// The ticket of a flight or a truck's trip: a picture with the name of the trip, below it how long the trip takes, and the rewards on the
/// stub.
/// </summary>
public class TripTicket : Ticket
{
    protected const float UsualStubHeight = 220;

    static readonly Colour LockedPicture = new("7485A3");

    readonly Label _name = Labels.OnPicture(new(18, 160, 14, 12));
    readonly Image _lock = new(Assets.Picture("thing_lock")) { At = Corner.Middle, Position = new(0, 14), Size = new(112) };

    protected TripTicket(TripTime time) : base(new(412, 770), pictureHeight: 220, UsualStubHeight)
    {
        Time = time;
        Picture.Add(_lock, _name);
        Face.Add(Time);
        Stub.Add(Rewards);
    }

    protected TripTime Time { get; }
    protected TicketFigureRow Rewards { get; } = new(areRewards: true);

    protected void ShowPicture(Picture? picture, string name, bool isLocked)
    {
        Picture.Picture = picture;
        Picture.Tint = isLocked ? LockedPicture : Colour.White;
        _lock.Active = isLocked;
        _name.Text = name;
    }
}
