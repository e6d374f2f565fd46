namespace Ostrevia.Game;

/// <summary>Shows another player in one row: the portrait with the rank, the name and the level.</summary>
public sealed class PersonView : Row
{
    public readonly Image Sleeping = new(Assets.Picture("IconsClean/Ico_Sliping_Player"))
    {
        Size = new(40), At = Corner.TopLeft, Position = new(-10, 6), Active = false,
    };

    readonly Image _avatar = new() { Size = new(80), At = Corner.Middle };
    readonly Image _rank = new() { Size = new(40), At = Corner.BottomRight, Position = new(10, -6) };
    readonly Label _name = new("", new(28, TextWeight.Black) { Wraps = false, ReadsTags = false }) { Narrows = true };
    readonly Label _level = Labels.Second();

    public PersonView()
    {
        var portrait = new View { Size = new(92), Surface = Backgrounds.Well(24) };
        portrait.Add(_avatar, _rank, Sleeping);
        Spacing = 24;
        Add(portrait, new Column(_name, new Row(Labels.Second("text_friend_card_level"), _level) { Spacing = 8 }) { Grow = 1, Stretch = true, Spacing = 2 });
    }

    public void Show(PersonModel person)
    {
        _avatar.Picture = Assets.Picture(person.Avatar);
        _rank.ShowOrHide(Assets.Picture(person.Rank));
        _name.Text = person.Name;
        _level.Text = $"{person.Level}";
    }
}

/// <param name="Avatar">the key of the portrait</param>
/// <param name="Rank">the key of the picture that stands for the rank</param>
public sealed record PersonModel(string Name, int Level, string Avatar, string Rank)
{
    /// <summary>Describes a player. While his profile has not arrived, he is an unknown player of the first level.</summary>
    public static PersonModel Of(FriendProfileData profile, IRoadmapServiceData ranks, ILocalizationService texts) => profile.IsEmpty
        ? new(texts.Localize("txt_unknown_friend_name"), 1, new FriendProfileData().AvatarKey, ranks.GetAchievementIcon(0))
        : new(profile.Name, profile.Level, profile.AvatarKey, ranks.GetAchievementIcon(profile.Status));
}
