/*
 * Lets the player pick his portrait from the avatars that the inventory returns for the avatar
 * tag. AvatarPanelModel turns them into one AvatarModel each, once, in its constructor. A tap on
 * an avatar runs SetPlayerIcon, which saves the id in the player's data, refreshes PlayerIcon and
 * the Selected flags from it, and then hides the panel. The view models carry these observables to
 * the views and the taps back to the receivers, so the views hold no choice of their own.
 */
namespace Ostrevia.Game;

public sealed class AvatarModel(Entity entity)
{
    public Entity Entity => entity;
    public ObservableBool Selected { get; } = new();
    public UIViewButtonReceiver Button { get; } = new();
}

/// <summary>The player's portrait, and the avatars among which he can choose.</summary>
public sealed class AvatarPanelModel
{
    /// <summary>Ids up to this one come from players who never chose an avatar.</summary>
    const int LastLegacyIcon = 4;

    readonly IPlayerData _player;

    public AvatarPanelModel(IPlayerData player, IInventoryService inventory)
    {
        _player = player;
        // The replacement is saved, not just displayed: an id of 4 becomes the male avatar for
        // good, while 5 is kept. It has to precede UpdatePlayerIcon, which reads the id back.
        if (player.UserIconId <= LastLegacyIcon) player.SetIconId(GameConst.AVATAR_MALE);
        foreach (var line in inventory.GetEntityByTagId(GameConst.AVATAR_TAG_ID).OrderBy(line => line.Entity.Id))
        {
            var avatar = new AvatarModel(line.Entity);
            avatar.Button.Setup(() => SetPlayerIcon(line.Entity));
            Avatars.Add(avatar);
        }

        ChangePlayerIconButton.Setup(() => PanelVisibility.Value = true);
        CloseBackgroundButton.Setup(() => PanelVisibility.Value = false);
        // Runs after the loop because Find searches Avatars, which would still be empty before it.
        UpdatePlayerIcon();
    }

    public ObservableSprite PlayerIcon { get; } = new();
    public ObservableCollection<AvatarModel> Avatars { get; } = new();
    public ObservableBool PanelVisibility { get; } = new();
    public UIViewButtonReceiver ChangePlayerIconButton { get; } = new();
    public UIViewButtonReceiver CloseBackgroundButton { get; } = new();

    void SetPlayerIcon(Entity avatar)
    {
        _player.SetIconId(avatar.Id);
        UpdatePlayerIcon();
        PanelVisibility.Value = false;
    }

    /// <summary>
    /// Shows the player's avatar. If he no longer has this avatar, the male one is shown here instead, but his choice stays saved.
    /// </summary>
    void UpdatePlayerIcon()
    {
        // The fallback avatar is also the one marked as selected. If the male avatar is missing
        // too, nothing is selected and the portrait is null.
        var shown = Find(_player.UserIconId) ?? Find(GameConst.AVATAR_MALE);
        foreach (var avatar in Avatars.CollectionElements) avatar.Selected.Value = avatar == shown;
        PlayerIcon.Value = shown?.Entity.GetPicture();
    }

    AvatarModel? Find(int id) => Avatars.CollectionElements.FirstOrDefault(avatar => avatar.Entity.Id == id);
}

public sealed class AvatarView : Button
{
    public readonly Image Icon = new() { Inset = 12 };

    public AvatarView() => Add(Icon);
}

public sealed class AvatarViewModel : ZCViewBinder<AvatarModel, AvatarView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Icon.Picture = Model.Entity.GetPicture();
        return
        [
            new ValueBinder<bool>(Model.Selected, isSelected =>
                View.Skin = isSelected ? new(Backgrounds.Amber()) : new(Backgrounds.Row(), Backgrounds.HoveredRow())),
            new ButtonBinder(View, Model.Button),
        ];
    }
}

/// <summary>Covers the whole window, so that a tap beside the avatars closes the panel.</summary>
public sealed class AvatarPanelView : View
{
    const int MostColumns = 4;

    public readonly Button CloseBackground = Buttons.Area();
    public readonly PoolViewProvider<AvatarView> Avatars;

    readonly Grid _grid = new() { CellSize = new(124), Spacing = new(12) };

    public AvatarPanelView()
    {
        Inset = 0;
        CloseBackground.Inset = 0;
        Avatars = new(_grid, () => new AvatarView());
        var bubble = new Box(new RowList(_grid, mostHeight: 460))
        {
            Surface = Bubbles.Speech(Side.Top, 100),
            At = Corner.Left, // the panel points at the portrait, whose height above the middle of the screen never changes
            Pivot = Corner.TopLeft,
            Position = new(76, 100),
            Padding = 28,
            Solid = true,
        };
        // The bubble is added after the background and so lies above it. In the other order the
        // background would cover the avatars and take their taps.
        Add(CloseBackground, bubble);
    }

    /// <summary>
    /// Sets the columns from the number of avatars: 0 still gives 1 column, 3 give 3, and 9 give 4
    /// columns in three rows.
    /// </summary>
    public int Count { set => _grid.Columns = Math.Clamp(value, 1, MostColumns); }
}

public sealed class AvatarPanelViewModel : ZCViewBinder<AvatarPanelModel, AvatarPanelView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Count = Model.Avatars.CollectionElements.Count;
        return
        [
            new BoolBinder(Model.PanelVisibility, View),
            new ButtonBinder(View.CloseBackground, Model.CloseBackgroundButton),
            new ViewBinder<AvatarModel, AvatarView, AvatarViewModel>(Model.Avatars, View.Avatars),
        ];
    }
}
