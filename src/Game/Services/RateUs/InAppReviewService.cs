namespace Ostrevia.Game;

/// <summary>Lets the shop from which the game came ask for a review, over the game.</summary>
public interface IInAppReviewService
{
    // Nothing in the game uses the members below.
    void StartReview();
}

/// <summary>Does nothing, since no shop can ask for a review of a game that did not come from it.</summary>
public sealed class MockInAppReview : IInAppReviewService
{
    public void StartReview() => Log.Info("Not supported In-app review for this platform");
}

public static class InAppReviewServiceRegister
{
    public static void AddInAppReviewService(this ServicesSystem services) => services.Add<IInAppReviewService, MockInAppReview>();
}
