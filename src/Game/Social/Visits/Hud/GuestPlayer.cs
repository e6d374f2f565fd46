/*
 * Fills and lays out the panel that describes the host of the visited city. The model copies the
 * host's profile into observable values, once on Subscribe and again whenever the friends data
 * changes, until Unsubscribe. The view arranges a dial with portrait and level, a plate with name
 * and rank, and a row of three figures. The binder class connects each value to its label or
 * image.
 */
namespace Ostrevia.Game;

/// <summary>Shows whose city this is: portrait, rank, name and level, the number of inhabitants, and the stars of both masteries.</summary>
public sealed class GuestPlayerModel(FriendInfo host, IFriendsSystem friends, ILocalizationService texts) : ISubscribing
{
    public ObservableString Name { get; } = new();
    public ObservableString Level { get; } = new();
    public ObservableSprite Icon { get; } = new();
    public ObservableSprite Rank { get; } = new();
    public ObservableString Population { get; } = new();
    public ObservableString FlightMastering { get; } = new();
    public ObservableString TruckMastering { get; } = new();

    /// <summary>
    /// The direct call fills the panel at once; without it the panel would stay empty until the
    /// next change of the friends data.
    /// </summary>
    public void Subscribe()
    {
        friends.OnFriendsDataChanged += UpdateFriendData;
        UpdateFriendData();
    }

    public void Unsubscribe() => friends.OnFriendsDataChanged -= UpdateFriendData;

    void UpdateFriendData()
    {
        // Read anew at each update, so that a profile object replaced in the meantime is picked
        // up.
        var profile = host.ProfileData;
        bool isAsleep = friends.IsSleepingFriend(host);
        Name.Value = profile.Name;
        Level.Value = $"{profile.Level}";
        Icon.Value = Assets.Picture(profile.AvatarKey);
        // Sleep hides the rank: a sleeping host gets the sleep icon whatever his status is. For a
        // host who is awake, the status becomes part of the asset name, so a status written as 3
        // needs a picture Ico_rank_3.
        Rank.Value = Assets.Picture(isAsleep ? "IconsClean/Ico_Sliping_Player" : $"IconsClean/Ico_rank_{profile.Status}");
        Population.Value = texts.LocalizeCount(profile.Population);
        FlightMastering.Value = texts.LocalizeCount(profile.FlightMastering);
        TruckMastering.Value = texts.LocalizeCount(profile.TruckMastering);
    }
}

public sealed class GuestPlayerView : Box
{
    public readonly Image Icon = new() { Size = new(80) };
    public readonly Image Rank = new() { Size = new(46) };
    /// <summary>
    /// Another player chose this name, so tags in it are not interpreted. It takes the free width
    /// beside the rank icon and narrows when it is too long.
    /// </summary>
    public readonly Label PlayerName = new("", HudLook.Text(26) with { ReadsTags = false }) { Narrows = true, Grow = 1 };
    public readonly Label Level = HudLook.LevelNumber();
    public readonly Label Population = Figure(), FlightMastering = Figure(), TruckMastering = Figure();

    public GuestPlayerView()
    {
        var plate = new Row(PlayerName, Rank)
        {
            Surface = Backgrounds.Plate(Backgrounds.Pill), At = Corner.TopLeft, Position = new(90, -4), Size = new(354, 64), Padding = new(46, 0, 10, 0),
        };
        var figures = new Row(Pill(GameConst.Population_LIMIT_ICON, Population), Pill("menu_hangar", FlightMastering), Pill("menu_garage", TruckMastering))
        {
            At = Corner.TopLeft, Position = new(138, -76), Spacing = 12,
        };
        var dial = new Box { At = Corner.TopLeft, Size = new(HudLook.DialSize), Surface = Instruments.Dial };
        dial.Add(Icon, HudLook.LevelTag(Level));
        // The width matches the right end of the plate, 90 + 354 = 444. Change these numbers
        // together.
        Size = new(444, 140);
        Add(plate, figures, dial);
    }

    /// <summary>
    /// Static because field initializers call it. Each call makes a new label, as each of the three
    /// figures needs its own.
    /// </summary>
    static Label Figure() => new("", HudLook.Text(22));

    static Row Pill(string icon, Label figure) => new(HudLook.Icon(icon, 38), figure)
    {
        Surface = Backgrounds.Plate(Backgrounds.Pill), Height = HudLook.PillHeight, Padding = new(6, 0, 14, 0), Spacing = 6,
    };
}

public sealed class GuestPlayerViewModel : ZCViewBinder<GuestPlayerModel, GuestPlayerView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new StringBinder(Model.Name, View.PlayerName),
        new StringBinder(Model.Level, View.Level),
        new SpriteBinder(Model.Icon, View.Icon),
        new SpriteBinder(Model.Rank, View.Rank),
        new StringBinder(Model.Population, View.Population),
        new StringBinder(Model.FlightMastering, View.FlightMastering),
        new StringBinder(Model.TruckMastering, View.TruckMastering),
    ];
}
