namespace Ostrevia.Game;

/// <summary>Owns the player's profile while the game runs.</summary>
public interface IProfileService
{
    /// <summary>The profile; always the same object.</summary>
    Profile GetProfile();

    /// <summary>Takes the profile as it is now and writes it beside the frame; false when it could not be written.</summary>
    Task<bool> SaveProfile();

    /// <summary>Deletes the saved profile; false when it could not be deleted.</summary>
    Task<bool> ClearProfile();

    /// <summary>The saved bytes of what friends may see; null when nothing was saved yet.</summary>
    byte[]? ReadPublic();

    /// <summary>The saved bytes of the whole profile; null when nothing was saved yet.</summary>
    byte[]? ReadPrivate();
}

public static class ProfileServiceInstaller
{
    /// <summary>The settings key of the installation's id.</summary>
    public const string PLAYER_PREFS_GUID_KEY = "pp_guid_key";
}
