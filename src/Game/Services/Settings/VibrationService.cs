/*
 * Keeps the player's choice about vibration in the settings storage, and marks that storage dirty
 * after a change so that it is saved; Vibrate itself neither reads the choice nor does anything.
 */
namespace Ostrevia.Game;

public interface IVibrationService
{
    bool IsEnabled { get; }

    void SetVibrationEnabled(bool enabled);
    void Vibrate();
}

public sealed class VibrationService(SettingsStorageV1 storage) : IVibrationService
{
    public bool IsEnabled => storage.VibrationEnabled;

    public void SetVibrationEnabled(bool enabled)
    {
        storage.VibrationEnabled = enabled;
        storage.SetDirty();
    }

    /// <summary>A desktop has nothing that vibrates.</summary>
    public void Vibrate() { }
}

public static class RegisterVibrationService
{
    public static void AddVibrationService(this ServicesSystem services) => services.Add<IVibrationService, VibrationService>();
}
