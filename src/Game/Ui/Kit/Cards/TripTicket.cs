namespace Ostrevia.Game;

/// <summary>
/// The ticket of a flight or a truck's trip: a picture with the name of the trip, below it how long the trip takes, and the rewards on the
/// stub. Both have a caption.
/// </summary>
public class TripTicket : Ticket
{
    protected const float RewardStubHeight = 250, ButtonStubHeight = 112;

    static readonly Colour LockedPicture = new("7485A3");

    readonly TripTime _time;
    readonly Column _captionedTime;
    readonly Label _rewardCaption;
    readonly TicketFigureRow _rewards = new(areRewards: true);
    readonly Label _name = Labels.OnPicture(new(18, 160, 14, 12));
    readonly Image _lock = new(Assets.Picture("thing_lock")) { At = Corner.Middle, Position = new(0, 14), Size = new(112) };

    protected TripTicket(TripTime time, string timeKey, string rewardKey) : base(new(412, 804), pictureHeight: 220, RewardStubHeight)
    {
        _time = time;
        _captionedTime = new(Labels.Small(timeKey, TextAlign.Centre), time) { Spacing = 2, Stretch = true };
        _rewardCaption = Labels.Small(rewardKey, TextAlign.Centre);
        Picture.Add(_lock, _name);
        Face.Add(_captionedTime);
        Stub.Add(_rewardCaption, _rewards);
    }

    /// <param name="duration">empty hides the time and its caption</param>
    protected void ShowTime(string duration, bool isShortened)
    {
        _captionedTime.Active = duration != "";
        _time.Show(duration, isShortened);
    }

    protected void ShowRewards(IReadOnlyList<TicketFigure> rewards)
    {
        _rewardCaption.Active = rewards.Count > 0;
        _rewards.Show(rewards);
    }

    protected void ShowPicture(Picture? picture, string name, bool isLocked)
    {
        Picture.Picture = picture;
        Picture.Tint = isLocked ? LockedPicture : Colour.White;
        _lock.Active = isLocked;
        _name.Text = name;
    }
}
