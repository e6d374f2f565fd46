using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The card of a goal, in the form of a ticket. The stub of the ticket shows the reward, and a button that leads to the goal or collects the
/// reward.
/// </summary>
public class RewardTicket : Ticket
{
    public readonly Label RewardCaption;
    public readonly RewardRow Rewards = new(iconSize: 56);
    public readonly TextButton MainButton = Buttons.Blue();

    /// <summary>A shine that marks the card to which the player was sent.</summary>
    public readonly UIAnimationShine CardAnimation;

    public RewardTicket(Vector2 size, float pictureHeight, string rewardKey = GameConst.KEY_REWARD) : base(size, pictureHeight, stubHeight: 236)
    {
        ShowsPointer = false; // only the button does something
        RewardCaption = Labels.Small(rewardKey, TextAlign.Centre);
        Stub.Spacing = 8;
        Stub.Add(RewardCaption, Rewards, MainButton);
        CardAnimation = new(this);
    }
}

public static class ClaimButtons
{
    /// <summary>Shows an orange button to collect the reward when all is done, and until then a blue one that shows the way.</summary>
    public static void SetupClaim(this UiViewButtonModel button, bool isCompleted, string redirectKey, ILocalizationService texts)
    {
        button.Text.Value = texts.Localize(isCompleted ? "btn_collect" : redirectKey);
        button.Icon.Value = Assets.Picture(isCompleted ? "symbol_gift" : "symbol_show");
        button.Background.Value = isCompleted ? ButtonColour.Orange : ButtonColour.Blue;
    }

    /// <summary>Shows a blue button without a picture to collect the reward, as the quests of events have it.</summary>
    public static void SetupPlainClaim(this UiViewButtonModel button, string textKey, ILocalizationService texts)
    {
        button.Text.Value = texts.Localize(textKey);
        button.Icon.Value = null;
        button.Background.Value = ButtonColour.Blue;
    }
}
