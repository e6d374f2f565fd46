using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The layer of plates and speech bubbles. It creates a view for each visible plate, and draws near plates over distant ones. Plates of
/// finished work lie above all others and above the speech bubble, so that nothing else can take their taps.
/// </summary>
public sealed class ShieldViewSystem : Canvas
{
    /// <summary>The distance of the camera, in units, beyond which all plates become smaller. Otherwise they would hide the city.</summary>
    const float FullSizeDistance = 85;

    /// <summary>
    /// The smallest scale of a plate. An even smaller plate would use pictures of half the size, which would be stretched and look blurred.
    /// </summary>
    const float SmallestScale = 0.72f;

    readonly Camera _camera;
    readonly Dictionary<ShieldType, ObjectPoolWithCreator<BaseShieldView>> _pools;
    readonly List<ShieldDescription> _inView = [];

    /// <summary>The views, the most distant one first.</summary>
    readonly List<BaseShieldView> _views = [];

    public ShieldViewSystem(World world)
    {
        _camera = world.Camera;
        Name = "plates";
        Inset = 0;
        Covers = Covering.Taps;
        _pools = new()
        {
            [ShieldType.Circle] = new(() => Add(new ShieldView())),
            [ShieldType.Rectangle] = new(() => Add(new RectangleShieldView())),
            [ShieldType.ListCitizenRectangle] = new(() => Add(new ListRectangleShieldView())),
        };
    }

    public void Show(ShieldDescription description) => _inView.Add(description);

    public void Hide(ShieldDescription description)
    {
        _inView.Remove(description);
        ReturnView(description);
    }

    public void Refresh(float seconds)
    {
        float scale = Math.Clamp(MathF.Sqrt(FullSizeDistance / _camera.Distance), SmallestScale, 1);
        var eye = _camera.Position;
        foreach (var description in _inView)
        {
            if (description is { Active: true, View: null }) TakeView(description);
            if (description.View is not { } view) continue;

            view.Refresh(description, ScreenPositionOf(description.Position), scale, seconds);
            view.Distance = description.Data.IsDone ? 0 : Vector3.DistanceSquared(eye, description.Position);
            if (view.HasShrunkAway) ReturnView(description);
        }

        RefreshOrder();
    }

    /// <summary>
    /// Returns where a place of the world is on the screen. For a place behind the camera, the result is far outside the screen.
    /// </summary>
    public Vector2 ScreenPositionOf(Vector3 point) => _camera.TryGetScreen(point, out var onScreen) ? onScreen : -Size;

    void TakeView(ShieldDescription description)
    {
        var view = description.View = _pools[description.Type].Get();
        view.Setup(description);
        _views.Add(view);
    }

    void ReturnView(ShieldDescription description)
    {
        if (description.View is not { } view) return;
        description.View = null;
        view.Active = false;
        _views.Remove(view);
        _pools[description.Type].Return(view);
    }

    /// <summary>
    /// Sorts the plates by their distance. An insertion sort suits them, since little changes from frame to frame, and plates at the same
    /// distance keep their order. Everything else in this layer is drawn below the plates of finished work, and above the others.
    /// </summary>
    void RefreshOrder()
    {
        for (int i = 1; i < _views.Count; i++)
        {
            var view = _views[i];
            int place = i;
            for (; place > 0 && view.Distance > _views[place - 1].Distance; place--) _views[place] = _views[place - 1];
            _views[place] = view;
        }

        for (int i = 0; i < _views.Count && _views[i].Distance > 0; i++) Put(_views[i], i);
        for (int i = _views.Count - 1; i >= 0 && _views[i].Distance == 0; i--) Put(_views[i], Children.Count - _views.Count + i);

        void Put(BaseShieldView view, int place)
        {
            if (Children[place] != view) view.SiblingIndex = place;
        }
    }
}
