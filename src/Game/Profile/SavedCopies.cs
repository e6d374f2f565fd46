namespace Ostrevia.Game;

/// <summary>The state of a copy of the city, as far as it is known before the game loads the copy.</summary>
public enum CopyState
{
    Missing,

    /// <summary>The copy exists, but the disk does not let the game read it.</summary>
    Closed,

    /// <summary>A later version of the game has saved the copy, and this version cannot open it.</summary>
    Newer,

    Damaged,

    /// <summary>The copy is whole, but the game cannot open it. That is a fault of the game.</summary>
    Refused,

    Whole,
}

/// <param name="Name">the name of the file</param>
/// <param name="State">whether the game can open the copy, and if not, why</param>
/// <param name="File">the content of the file; null when the game cannot read the profile in it</param>
/// <param name="Profile">the profile in the file; null when the game cannot read it</param>
/// <param name="Fault">why the game cannot open the copy; null for a whole or a missing copy</param>
public sealed record SavedCopy(string Name, CopyState State, SaveFile? File = null, Profile? Profile = null, Exception? Fault = null)
{
    /// <summary>Whether no copy can be later than this one. The player needs no explanation when the game opens such a copy.</summary>
    public bool IsLatest => Name is ProfileSerializer.PRIVATE_PROFILE or SavedCopies.NameOfServers;

    public bool HasContentOf(SavedCopy other) => File!.Content.AsSpan().SequenceEqual(other.File!.Content);

    public bool WasSetAside => Name.Contains($".{SavedCopies.Refused}");

    /// <summary>The unix time at which the player last played in this copy.</summary>
    public long LastPlayed => Profile!.GetContainer<TimeStorageV1>().PauseStartTime;
}

/// <summary>Finds the copies of the city in the player's folder.</summary>
public sealed class SavedCopies(PlayerFolder folder, ProfileSerializer serializer, EarlierStarts starts)
{
    public const string NameOfServers = "the server's copy";

    // The reasons for setting a copy aside. The name of such a copy ends in the reason and a number.
    public const string Refused = "refused";
    const string Damaged = "damaged";
    const string Declined = "declined";

    /// <summary>The names of the copies, from the latest to the oldest.</summary>
    public static IReadOnlyList<string> Names { get; } =
    [
        ProfileSerializer.PRIVATE_PROFILE,
        ProfileSerializer.PRIVATE_PROFILE + PlayerFolder.LastGood,
        ProfileSerializer.LOADED_PROFILE,
        ProfileSerializer.LOADED_PROFILE + PlayerFolder.LastGood,
    ];

    /// <summary>
    /// Reads all copies from the latest to the oldest, then those that were set aside although they were not damaged. Each copy is read when
    /// its turn comes.
    /// </summary>
    public IEnumerable<SavedCopy> Read() => Names.Concat(FindRefused()).Select(Read);

    /// <summary>Reads the copies that were set aside although they were not damaged, except those that the player has declined.</summary>
    public IEnumerable<SavedCopy> ReadRefused() => FindRefused().Where(name => !name.Contains(Declined)).Select(Read);

    /// <summary>Finds the names of all copies that were set aside although they were not damaged.</summary>
    public IEnumerable<string> FindRefused() => folder.Find($"*.{Refused}*");

    /// <param name="content">the private profile in Base64</param>
    public SavedCopy ReadServers(string content)
    {
        try
        {
            return Open(NameOfServers, new(Convert.FromBase64String(content), SavedBy: null));
        }
        catch (Exception fault)
        {
            // If the copy names an unknown container, a newer version of the game has saved it. With any other fault the copy counts as
            // damaged.
            return new(NameOfServers, fault is UnknownTypeException ? CopyState.Newer : CopyState.Damaged, Fault: fault);
        }
    }

    /// <summary>Renames a copy, so that no save overwrites it. The new name says why the copy was set aside.</summary>
    public void SetAside(SavedCopy copy) => folder.SetAside(copy.Name, copy.State is CopyState.Damaged ? Damaged : Refused);

    /// <summary>Notes that the player does not want this copy, so that he is not asked again.</summary>
    public void Decline(SavedCopy refused) => folder.TryChange(refused.Name, () => folder.SetAside(refused.Name, Declined));

    SavedCopy Read(string name)
    {
        SaveFile? file = null;
        try
        {
            if (folder.Read(name) is not { } bytes) return new(name, CopyState.Missing);
            file = SaveFile.Open(bytes);
            return Open(name, file);
        }
        catch (Exception fault)
        {
            var state = (file, fault) switch
            {
                (null, IOException or UnauthorizedAccessException) => CopyState.Closed,
                ({ IsFromNewerGame: true }, _) => CopyState.Newer,
                ({ SavedBy: not null }, _) => CopyState.Refused,
                _ => CopyState.Damaged,
            };
            return new(name, state, Fault: fault);
        }
    }

    /// <summary>Opens a file. Throws when its content makes no sense to this game.</summary>
    SavedCopy Open(string name, SaveFile file)
    {
        ProfileSerializer.Split(file.Content);
        var profile = serializer.DeserializeFromBinary(file.Content);
        if (!starts.HasFailed(file.Content)) return new(name, CopyState.Whole, file, profile);
        var fault = new InvalidDataException("The game has failed with it.");
        return new(name, file.IsFromNewerGame ? CopyState.Newer : CopyState.Refused, file, profile, fault);
    }
}
