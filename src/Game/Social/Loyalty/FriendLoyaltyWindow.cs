/*
 * Shows the loyalty level held at the moment the popup is built. The model copies the number once,
 * the view stacks it over the glow and the badge, and the binder writes it as text and ties the
 * button to closing the window.
 */
namespace Ostrevia.Game;

/// <summary>Congratulates the player on a new loyalty level.</summary>
public sealed class FriendLoyaltyWindowModel : WindowModel
{
    /// <summary>
    /// The level comes from the controller, not from the request, so the controller must already
    /// hold the new level when this runs.
    /// </summary>
    public FriendLoyaltyWindowModel(FriendLoyaltyWindowMessage request, IPlayerLoyaltyController loyalty) => Level = loyalty.CurrentLoyaltyLevel;

    public int Level { get; }
}

public sealed class FriendLoyaltyWindow : WindowView
{
    public readonly Label Level = new("", Bars.Text(84)) { Inset = new(0, 0, 0, 20) };
    public readonly TextButton ButtonOk = Buttons.Green(GameConst.BTN_OK);

    public FriendLoyaltyWindow() : base(Frames.Popup("text_congratulations", 680))
    {
        var scene = new View { Height = 300 };
        scene.Add(
            new Image(Lights.Glory) { At = Corner.Middle, Size = new(360), Tint = Palette.Amber, TakesTaps = false },
            new Image(Assets.Picture(EntityExtension.GetSpriteResourceNameById(GameConst.LOYALTY_ID))) { At = Corner.Middle, Size = new(220) },
            Level,
            Celebration.Glitter());
        Body.Add(scene, Labels.Heading("text_friend_loyalty_new_lvl", TextAlign.Centre), new Box(ButtonOk));
    }
}

public sealed class FriendLoyaltyWindowViewModel : ZCViewBinder<FriendLoyaltyWindowModel, FriendLoyaltyWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Level.Text = $"{Model.Level}";
        return [new ButtonBinder(View.ButtonOk, Model.CloseReceiver)];
    }
}
