namespace Ostrevia.Game;

/// <summary>Whether the player wants to be asked before banknotes are spent. The choice is kept, but no window offers it.</summary>
public interface IConfirmPopupsService
{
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
