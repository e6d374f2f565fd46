namespace Ostrevia.Game;

/// <summary>Shows who is in a row of a rating: portrait, name, rank and level. This view takes the room that the other columns leave.</summary>
public sealed class RankedPlayerView : Row
{
    readonly Image _portrait;
    readonly Image _rank = new() { Size = new(28) };
    readonly Label _name;
    readonly Label _level = Labels.Small();

    public RankedPlayerView(float portraitSize, float nameSize)
    {
        Grow = 1;
        Spacing = 12;
        _portrait = new() { Size = new(portraitSize) };
        _name = new("", new(nameSize, TextWeight.Black) { Wraps = false, ReadsTags = false }) { Narrows = true };
        Add(_portrait, new Column(_name, new Row(_rank, _level) { Spacing = 6 }) { Grow = 1, Stretch = true });
    }

    /// <param name="ink">the colour of the texts; null for the usual one</param>
    public void Show(FriendProfileData player, string level, Colour? ink = null)
    {
        _portrait.ShowOrHide(Assets.Picture(EntityExtension.GetSpriteResourceNameById(player.IconId)));
        _rank.ShowOrHide(Assets.Picture($"IconsClean/Ico_rank_{player.Status}"));
        _name.Text = player.Name;
        _level.Text = level;
        _name.Tint = _level.Tint = ink;
    }
}
