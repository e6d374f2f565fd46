namespace Ostrevia.Game;

/// <summary>Keeps all who may speak, and knows which of them are in the middle of the screen.</summary>
public sealed class SpeechBubbleSystem
{
    /// <summary>At each edge, as a part of the screen.</summary>
    const float Border = 0.2f;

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
        && seen is { X: > Border and < 1 - Border, Y: > Border and < 1 - Border };
}
