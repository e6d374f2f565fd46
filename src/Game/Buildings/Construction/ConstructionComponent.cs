namespace Ostrevia.Game;

/// <summary>Builds a newly placed building, and then starts its production.</summary>
public abstract class ConstructionComponent : SiteComponent
{
    /// <summary>The building has been placed. Its requirement items are not taken here.</summary>
    public abstract void AutoStart();
}
