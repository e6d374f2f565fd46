namespace Ostrevia.Game;

/// <summary>Lets the online store from which the game was installed ask the player for a review. The question appears above the game.</summary>
public interface IInAppReviewService
{
    // Nothing in the game uses the members below.
    void StartReview();
}

/// <summary>Does nothing, since this version of the game was not installed from a store that could ask for a review.</summary>
public sealed class MockInAppReview : IInAppReviewService
{
    public void StartReview() => Log.Info("Not supported In-app review for this platform");
}

public static class InAppReviewServiceRegister
{
    public static void AddInAppReviewService(this ServicesSystem services) => services.Add<IInAppReviewService, MockInAppReview>();
}
