namespace Ostrevia.Game;

/// <summary>The state of a copy of the city, as far as it is known before the game loads the copy.</summary>
public enum CopyState
{
    Missing,

    /// <summary>The copy exists, but the disk does not let the game read it.</summary>
    Closed,

    /// <summary>A later version of the game has saved the copy, and this version cannot open it.</summary>
    Newer,

    /// <summary>The copy is damaged, and the game cannot open it.</summary>
    Damaged,

    /// <summary>The copy is damaged, but all its containers can be read.</summary>
    Readable,

    /// <summary>The copy is whole, but the game cannot open it. That is a fault of the game.</summary>
    Refused,

    Whole,
}

/// <param name="Name">the name of the file</param>
/// <param name="State">whether the game can open the copy, and if not, why</param>
/// <param name="File">the opened file; null when the game cannot read the profile in it</param>
/// <param name="Profile">the profile in the file; null when the game cannot read it</param>
/// <param name="Fault">why the game cannot open the copy; null for a whole or a missing copy</param>
public sealed record SavedCopy(string Name, CopyState State, SaveFile? File = null, Profile? Profile = null, Exception? Fault = null)
{
    const int SomeMinutes = 5 * ITimeService.MinuteInSeconds;

    /// <summary>Whether no copy can be later than this one. The player needs no explanation when the game opens such a copy.</summary>
    public bool IsLatest => Name is ProfileSerializer.PRIVATE_PROFILE or SavedCopies.NameOfServers;

    public bool WasSetAside => Name.Contains($".{SavedCopies.Refused}");

    /// <summary>The unix time at which the player last played in this copy.</summary>
    public long LastPlayed => Time.PauseStartTime;

    public int Population => Profile!.GetContainer<ProfileIdV1>().Population;

    TimeStorageV1 Time => Profile!.GetContainer<TimeStorageV1>();

    /// <summary>
    /// Whether this copy may hold more than some minutes of play that another one lacks. If one of them was set aside, the player has gone on from
    /// the other. Then nothing tells how much it is, unless both are from the same session.
    /// </summary>
    public bool MayHoldMoreThan(SavedCopy other)
    {
        if (Profile is null || other.Profile is null) return true;
        if ((WasSetAside || other.WasSetAside) && !IsOfSessionOf(other)) return true;

        // Between two sessions the game may have been closed for long.
        bool isNextSession = Time.SessionNum == other.Time.SessionNum + 1;
        return LastPlayed - (isNextSession ? Time.SessionID : other.LastPlayed) > SomeMinutes;
    }

    public bool IsOfSessionOf(SavedCopy other) => Profile is not null && other.Profile is not null && Time.SessionID == other.Time.SessionID;

    /// <summary>Whether one of two copies may hold more than some minutes of play that the other one lacks.</summary>
    public bool DiffersFrom(SavedCopy other) => MayHoldMoreThan(other) || other.MayHoldMoreThan(this);
}

/// <summary>Finds the copies of the city in the player's folder.</summary>
public sealed class SavedCopies(PlayerFolder folder, ProfileSerializer serializer, EarlierStarts starts)
{
    /// <summary>The name of the server's copy. Such a file only exists once the copy was set aside.</summary>
    public const string NameOfServers = "ServerProfile.bin";

    // The reasons for setting a copy aside. The name of such a copy ends in the reason and a number.
    public const string Refused = "refused";
    const string Damaged = "damaged";
    const string Declined = "declined";
    const string Wanted = "wanted";

    /// <summary>The reason for a copy that is only kept in case that the later one of the same city does not load.</summary>
    const string Older = $"{Refused}.{Declined}";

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
    public IEnumerable<SavedCopy> ReadKept() => FindRefused().Where(name => !IsDeclined(name)).Select(Read);

    /// <summary>Finds the names of all copies that were set aside although they were not damaged. Those that the player has declined come last.</summary>
    public IEnumerable<string> FindRefused() => folder.Find($"*.{Refused}*").OrderBy(IsDeclined);

    /// <param name="content">the private profile in Base64</param>
    public SavedCopy ReadServers(string content)
    {
        try
        {
            return Open(NameOfServers, Convert.FromBase64String(content));
        }
        catch (FormatException fault)
        {
            return new(NameOfServers, CopyState.Damaged, Fault: fault);
        }
    }

    /// <summary>
    /// Lists the steps that make the opened copy the latest one, and that keep what it lacks from being overwritten. Files only get other names, so
    /// that a full disk prevents nothing.
    /// </summary>
    public IEnumerable<Action> MakeLatest(ChosenCity city)
    {
        // The next start offers the latest copy that the player has left. Older ones are only kept in case that it does not load.
        var left = city.Spared.FirstOrDefault(copy => copy.State is CopyState.Whole or CopyState.Refused);

        bool isOfLastSession = false;
        if (city.Copy is { } chosen)
        {
            yield return () => WriteIfMissing(chosen);
            yield return () => isOfLastSession = Read(ProfileSerializer.PRIVATE_PROFILE).IsOfSessionOf(chosen);
        }

        // When a file is set aside, its last good copy takes its place. So if both must go, the last good copy has to go first.
        string? opened = city.Copy?.Name;
        foreach (var copy in city.Spared.Reverse())
        {
            yield return () => WriteIfMissing(copy);
            yield return () => SetAside(copy, isOffered: copy == left);
            if (opened == copy.Name + PlayerFolder.LastGood) opened = copy.Name;
        }

        foreach (var copy in city.Declined) yield return () => Decline(copy);
        if (opened is null) yield break;

        // Copies from later sessions than the opened one are kept, too, since they may load when others do not. But they must not stay where a later
        // start would take them for copies of the opened city. So they go before that one comes: the game may be killed in between.
        yield return () => KeepLater(ProfileSerializer.LOADED_PROFILE + PlayerFolder.LastGood);
        yield return () => KeepLater(ProfileSerializer.LOADED_PROFILE);
        yield return () => KeepLater(ProfileSerializer.PRIVATE_PROFILE);
        yield return () => folder.Rename(opened, ProfileSerializer.PRIVATE_PROFILE);

        // The player goes on from the opened copy. Others of the same minutes are not worth a question any more.
        if (city.Copy!.WasSetAside) yield return DeclineIncluded;

        void KeepLater(string name)
        {
            if (isOfLastSession || opened == name) return;
            folder.SetAside(name, Older);

            // Its last good copy has taken its place.
            if (opened == name + PlayerFolder.LastGood) opened = name;
        }
    }

    void DeclineIncluded()
    {
        var latest = Read(ProfileSerializer.PRIVATE_PROFILE);
        foreach (var copy in ReadKept().Where(copy => !copy.MayHoldMoreThan(latest)).ToList()) Decline(copy);
    }

    void Decline(SavedCopy copy) => folder.TryChange(copy.Name, () => folder.SetAside(copy.Name, Declined));

    /// <summary>Renames a copy. The new name says why the copy was set aside.</summary>
    /// <param name="isOffered">whether the next start shall offer this copy to the player</param>
    void SetAside(SavedCopy copy, bool isOffered) =>
        folder.SetAside(copy.Name, copy.State is CopyState.Damaged or CopyState.Readable ? Damaged : isOffered ? Refused : Older);

    /// <summary>
    /// Writes a copy that has no file of its own: that of the server, and one whose file a virus scanner has taken since the game read it.
    /// </summary>
    void WriteIfMissing(SavedCopy copy)
    {
        if (copy.File is not { } file || (copy.Name != NameOfServers && folder.Find(copy.Name).Any())) return;
        folder.Write(copy.Name, SaveFile.Seal(file.Content, file.SavedBy ?? GameVersion.Current));
    }

    /// <summary>Notes that the player wants this copy, although he may have declined it earlier. Later starts offer it until it has been opened.</summary>
    public async Task<SavedCopy> Want(SavedCopy copy)
    {
        string name = copy.Name;
        if (IsDeclined(name) && !name.Contains(Older)) await folder.ChangeLater(name, () => name = folder.SetAside(name, Wanted));
        return copy with { Name = name };
    }

    /// <summary>Whether the player has not wanted this copy when he was asked last.</summary>
    public static bool IsDeclined(string name) => name.LastIndexOf(Declined, StringComparison.Ordinal) > name.LastIndexOf(Wanted, StringComparison.Ordinal);

    /// <param name="name">the name of the file</param>
    public SavedCopy Read(string name)
    {
        try
        {
            return folder.Read(name) is { } file ? Open(name, file) : new(name, CopyState.Missing);
        }
        catch (Exception fault)
        {
            return new(name, fault is IOException or UnauthorizedAccessException ? CopyState.Closed : CopyState.Damaged, Fault: fault);
        }
    }

    SavedCopy Open(string name, byte[] content)
    {
        SaveFile? file = null;
        try
        {
            file = SaveFile.Open(content);
            var profile = serializer.DeserializeFromBinary(file.Content);
            return starts.HasFailed(file.Content)
                ? new(name, StateOfFailed(file), file, profile, new InvalidDataException("The game has failed with it."))
                : file.IsDamaged ? new(name, CopyState.Readable, file, profile, new InvalidDataException("Its seal is damaged."))
                : new(name, CopyState.Whole, file, profile);
        }
        catch (Exception fault)
        {
            var state = (file, fault) switch
            {
                // Nothing else tells which version has saved a copy without a seal, such as that of the server.
                ({ SavedBy: null, IsDamaged: false }, UnknownTypeException) => CopyState.Newer,
                ({ SavedBy: not null }, _) => StateOfFailed(file),
                _ => CopyState.Damaged,
            };
            return new(name, state, Fault: fault);
        }
    }

    static CopyState StateOfFailed(SaveFile file) =>
        file.IsDamaged ? CopyState.Damaged : file.IsFromNewerGame ? CopyState.Newer : CopyState.Refused;
}
