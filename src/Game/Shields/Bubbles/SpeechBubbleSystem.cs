namespace Ostrevia.Game;

/// <summary>Keeps all objects that may have a speech bubble, and finds those in the middle of the screen.</summary>
public sealed class SpeechBubbleSystem
{
    /// <summary>
    /// How wide the edges of the screen are in which no object gets a bubble, as shares of the screen's height and width. The edges at the
    /// sides are wider, so that the list of quests covers no part of a bubble.
    /// </summary>
    const float Border = 0.2f, SideBorder = 0.28f;

    readonly ICameraMover _cameraMover;
    readonly IRaycastSystem _raycastSystem;
    readonly OrderedDictionary<KeyObject, BubbleInterestPoint> _providers = [];
    readonly List<BubbleInterestPoint> _onScreen = [];
    readonly DynamicCameraCullingGroup<BubbleInterestPoint, List<BubbleInterestPoint>> _culling;

    public SpeechBubbleSystem(ICameraMover cameraMover, IRaycastSystem raycastSystem)
    {
        _cameraMover = cameraMover;
        _raycastSystem = raycastSystem;
        _culling = new(_onScreen, IsInTheMiddle);
    }

    public IReadOnlyDictionary<KeyObject, BubbleInterestPoint> Providers => _providers;
    public IReadOnlyList<BubbleInterestPoint> OnScreen => _onScreen;

    public void AddBubble(KeyObject speaker, BubbleInterestPoint provider)
    {
        if (_providers.TryAdd(speaker, provider)) _culling.Add(provider);
    }

    public void RemoveBubble(KeyObject speaker)
    {
        if (_providers.Remove(speaker, out var provider)) _culling.Remove(provider);
    }

    public void Refresh()
    {
        _culling.Redraw(_cameraMover.GetVisibleAABBAtPlane());
        _culling.Refresh();
    }

    bool IsInTheMiddle(BubbleInterestPoint provider) =>
        provider.MapObject.Transform.IsOn
        && _raycastSystem.TryGetViewportPosition(provider.Position.ToX0Y(), out var seen)
        && seen is { X: > SideBorder and < 1 - SideBorder, Y: > Border and < 1 - Border };
}
