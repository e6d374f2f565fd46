namespace Ostrevia.Game;

/// <summary>Has the store from which the game came ask for a review over the game.</summary>
public interface IInAppReviewService
{
    void StartReview();
}

/// <summary>For a game that came from no such store.</summary>
public sealed class MockInAppReview : IInAppReviewService
{
    public void StartReview() => Log.Info("Not supported In-app review for this platform");
}

public static class InAppReviewServiceRegister
{
    public static void AddInAppReviewService(this ServicesSystem services) => services.Add<IInAppReviewService, MockInAppReview>();
}
