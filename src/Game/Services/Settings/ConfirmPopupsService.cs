namespace Ostrevia.Game;

/// <summary>
/// Tells whether the player wants to be asked before he spends banknotes. The choice is saved, but no window offers it at present.
/// </summary>
public interface IConfirmPopupsService
{
    // Nothing in the game uses the members below.
    bool IsPopupsEnabled { get; }

    void SetConfirmPopupsEnabled(bool enabled);
}

public sealed class ConfirmPopupsService(SettingsStorageV1 storage) : IConfirmPopupsService
{
    public bool IsPopupsEnabled => storage.ConfirmPopupsEnabled;

    public void SetConfirmPopupsEnabled(bool enabled)
    {
        storage.ConfirmPopupsEnabled = enabled;
        storage.SetDirty();
    }
}

public static class ConfirmPopupsServiceRegistrator
{
    public static void AddConfirmPopupsService(this ServicesSystem services) => services.Add<IConfirmPopupsService, ConfirmPopupsService>();
}
