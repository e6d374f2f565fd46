namespace Ostrevia.Game;

/// <summary>Shows how many frames are drawn in a second. The number is hidden until a developer asks for it.</summary>
public interface IFpsSystem : IActivatable;

public sealed class FpsSystem(IOverlayController overlay) : IFpsSystem
{
    readonly View _monitor = overlay.DebugInfoParent.Add(new DebugFPSCounter { Active = false });

    public bool IsActive => _monitor.Active;

    public void Activate() => _monitor.Active = true;

    public void Deactivate() => _monitor.Active = false;
}

public static class FpsDisplaySystemInstaller
{
    public static void AddFpsSystemDisplaySystem(this ServicesSystem services) => services.Add<IFpsSystem, FpsSystem>();
}
