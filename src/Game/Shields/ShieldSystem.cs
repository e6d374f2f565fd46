namespace Ostrevia.Game;

/// <summary>Keeps all plates, and updates the plates that the camera sees.</summary>
public interface IShieldSystem : ICameraCullable, IActivatable
{
    void AddShield(ShieldModel model);
    void RemoveShield(ShieldModel model);

    /// <summary>Finds the models with at least one visible plate.</summary>
    IEnumerable<ShieldModel> GetActiveShields();

    /// <summary>
    /// Brings the plates up to date. Called once in a frame, after camera and vehicles have moved. Nothing happens while the system is switched
    /// off.
    /// </summary>
    void Refresh(FrameTime time);
}

public sealed class ShieldSystem(ShieldViewSystem viewSystem) : IShieldSystem
{
    /// <summary>
    /// How far beyond the visible ground the system looks for plates, in units. A plate floats above its object, so it may be visible when the
    /// ground below it is not.
    /// </summary>
    const float Margin = 24;

    static readonly Rect Bounds = new(-500, -500, 1000, 1000);

    readonly QuadTreeCameraCullingGroup<ShieldModel, ShieldViewSystem> _cameraCulling = new(viewSystem, Bounds);
    readonly DynamicCameraCullingGroup<ShieldModel, ShieldViewSystem> _dynamicCulling = new(viewSystem, _ => true);
    readonly HashSet<ShieldModel> _shields = [];

    public event Action? CullRequest;

    public bool IsActive => viewSystem.Visible;

    public void Activate() => viewSystem.Visible = true;

    public void Deactivate() => viewSystem.Visible = false;

    public void AddShield(ShieldModel model)
    {
        _shields.Add(model);
        GroupOf(model).Add(model);
        CullRequest.CallEach();
    }

    public void RemoveShield(ShieldModel model)
    {
        _shields.Remove(model);
        GroupOf(model).Remove(model);
        CullRequest.CallEach();
    }

    public IEnumerable<ShieldModel> GetActiveShields() => _shields.Where(shield => shield.Descriptions.Any(plate => plate.View is not null));

    public void Redraw(Rect visibleArea)
    {
        _cameraCulling.Redraw(visibleArea.Grow(Margin));
        _dynamicCulling.Redraw(visibleArea.Grow(Margin));
    }

    public void Refresh(FrameTime time)
    {
        if (!IsActive) return;
        _cameraCulling.Refresh();
        _dynamicCulling.Refresh();
        viewSystem.Refresh(time.Delta);
    }

    ICameraCullingGroup<ShieldModel> GroupOf(ShieldModel model) => model.IsMoving ? _dynamicCulling : _cameraCulling;
}
