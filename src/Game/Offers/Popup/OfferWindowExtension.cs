namespace Ostrevia.Game;

/// <summary>Methods for the windows of offers and live events.</summary>
public static class OfferWindowExtension
{
    /// <summary>
    /// Returns a binder that calls back when no time is left. If the time is already over when the binder is bound, the binder calls back at
    /// once.
    /// </summary>
    public static IZCBinder WhenOver(this ObservableInt timeLeft, Action onOver) => new IntBinder(timeLeft, seconds =>
    {
        if (seconds < 1) onOver();
    });

    /// <summary>Returns the large picture of an entity, or the small one if there is no large one.</summary>
    public static Picture? GetBigPicture(this Entity entity) =>
        Assets.Has(entity.GetBigSpriteResourceName()) ? Assets.Picture(entity.GetBigSpriteResourceName()) : entity.GetPicture();

    public static int GetAdPriority(this Entity entity) => entity.Get<ShowPriorityMetaBeh>()?.Priority ?? 0;

    public static DisplayFrequencyTypes GetAdFrequency(this Entity entity) =>
        entity.Get<ShowPriorityMetaBeh>()?.DisplayFrequencyType ?? DisplayFrequencyTypes.Once;
}
