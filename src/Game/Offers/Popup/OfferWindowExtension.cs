namespace Ostrevia.Game;

/// <summary>What the windows of offers and live events ask of them.</summary>
public static class OfferWindowExtension
{
    /// <summary>While it is bound, tells that no seconds are left; at once if that is so already.</summary>
    public static IZCBinder WhenOver(this ObservableInt timeLeft, Action onOver) => new IntBinder(timeLeft, seconds =>
    {
        if (seconds < 1) onOver();
    });

    /// <summary>The small picture where there is no large one.</summary>
    public static Picture? GetBigPicture(this Entity entity) =>
        Assets.Has(entity.GetBigSpriteResourceName()) ? Assets.Picture(entity.GetBigSpriteResourceName()) : entity.GetPicture();

    public static int GetAdPriority(this Entity entity) => entity.Get<ShowPriorityMetaBeh>()?.Priority ?? 0;

    public static DisplayFrequencyTypes GetAdFrequency(this Entity entity) =>
        entity.Get<ShowPriorityMetaBeh>()?.DisplayFrequencyType ?? DisplayFrequencyTypes.Once;
}
