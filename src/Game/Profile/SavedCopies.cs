namespace Ostrevia.Game;

/// <summary>What can be said of a copy of the city before the game loads it.</summary>
public enum CopyState
{
    Missing,

    /// <summary>It is there, and the disk does not let the game read it.</summary>
    Closed,

    /// <summary>A later version of the game has saved it, and this one cannot open it.</summary>
    Newer,

    Damaged,

    /// <summary>It is whole, but the game cannot open it. The fault lies with the game.</summary>
    Refused,

    Whole,
}

/// <param name="Name">its file</param>
/// <param name="State">whether a start can open it</param>
/// <param name="File">null when it makes no sense to this game</param>
/// <param name="Profile">what the file says</param>
/// <param name="Fault">why it is not whole</param>
public sealed record SavedCopy(string Name, CopyState State, SaveFile? File = null, Profile? Profile = null, Exception? Fault = null)
{
    /// <summary>None can be later, so all is as it should be when this one is opened.</summary>
    public bool IsLatest => Name is ProfileSerializer.PRIVATE_PROFILE or SavedCopies.NameOfServers;

    public bool HasContentOf(SavedCopy other) => File!.Content.AsSpan().SequenceEqual(other.File!.Content);

    public bool WasSetAside => Name.Contains($".{SavedCopies.Refused}");

    /// <summary>The unix time at which the player last played in it.</summary>
    public long LastPlayed => Profile!.GetContainer<TimeStorageV1>().PauseStartTime;
}

/// <summary>The copies of the city in the player's folder.</summary>
public sealed class SavedCopies(PlayerFolder folder, ProfileSerializer serializer, EarlierStarts starts)
{
    public const string NameOfServers = "the server's copy";

    // How the names of copies end that were set aside.
    public const string Refused = "refused";
    const string Damaged = "damaged";
    const string Declined = "declined";

    /// <summary>From the latest copy to the oldest.</summary>
    public static IReadOnlyList<string> Names { get; } =
    [
        ProfileSerializer.PRIVATE_PROFILE,
        ProfileSerializer.PRIVATE_PROFILE + PlayerFolder.LastGood,
        ProfileSerializer.LOADED_PROFILE,
        ProfileSerializer.LOADED_PROFILE + PlayerFolder.LastGood,
    ];

    /// <summary>From the latest to the oldest, then those that were set aside whole. Each is read when its turn comes.</summary>
    public IEnumerable<SavedCopy> Read() => Names.Concat(FindRefused()).Select(Read);

    /// <summary>The copies that were set aside whole, and that the player has not declined since.</summary>
    public IEnumerable<SavedCopy> ReadRefused() => FindRefused().Where(name => !name.Contains(Declined)).Select(Read);

    /// <summary>The names of all copies that were set aside whole.</summary>
    public IEnumerable<string> FindRefused() => folder.Find($"*.{Refused}*");

    /// <param name="content">a private file in Base64</param>
    public SavedCopy ReadServers(string content)
    {
        try
        {
            return Open(NameOfServers, new(Convert.FromBase64String(content), SavedBy: null));
        }
        catch (Exception fault)
        {
            // It came whole, so a container that this game does not know is a new one.
            return new(NameOfServers, fault is UnknownTypeException ? CopyState.Newer : CopyState.Damaged, Fault: fault);
        }
    }

    /// <summary>Keeps a copy under a name that says why, so that no save overwrites it.</summary>
    public void SetAside(SavedCopy copy) => folder.SetAside(copy.Name, copy.State is CopyState.Damaged ? Damaged : Refused);

    /// <summary>The player does not want this copy, and is not asked again.</summary>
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

    /// <summary>Fails when the content makes no sense to this game.</summary>
    SavedCopy Open(string name, SaveFile file)
    {
        ProfileSerializer.Split(file.Content);
        var profile = serializer.DeserializeFromBinary(file.Content);
        if (!starts.HasFailed(file.Content)) return new(name, CopyState.Whole, file, profile);
        var fault = new InvalidDataException("The game has failed with it.");
        return new(name, file.IsFromNewerGame ? CopyState.Newer : CopyState.Refused, file, profile, fault);
    }
}
