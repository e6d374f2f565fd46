namespace Ostrevia.Game;

/// <summary>Thrown when the game cannot open the saved city, but may not begin a new one either.</summary>
public sealed class ProfileClosedException(string textKey, Exception? inner) : StartException(textKey, inner);

/// <param name="Copy">the copy that is opened; null when a new city begins</param>
/// <param name="Spared">
/// the copies that get other names before a save could overwrite them: those that the game could not open, and the latest whole copy if the
/// player has chosen another
/// </param>
/// <param name="Trouble">what the player has to know about the choice; null when there is nothing to tell</param>
public sealed record ChosenCity(SavedCopy? Copy, IReadOnlyList<SavedCopy> Spared, SaveTrouble? Trouble);

/// <summary>
/// Decides which copy of the city a start opens. A copy from a newer version ends the start. Otherwise the game opens the latest whole copy, or
/// else the latest damaged one whose containers can all be read. Only without any of these does a new city begin.
/// </summary>
public sealed class CityChoice(SavedCopies copies, EarlierStarts starts, CityQuestion question)
{
    const int CutOffStartsToAsk = 3;

    /// <summary>How much play a copy may lack, in seconds, to be opened without a question when starts have failed with the later ones.</summary>
    const int MostPlayToLose = 5 * ITimeService.MinuteInSeconds;

    /// <param name="ofServer">the server's copy if it is later than all others; otherwise null</param>
    public async Task<ChosenCity> Choose(SavedCopy? ofServer = null)
    {
        List<SavedCopy> unusable = [];
        foreach (var copy in ofServer is null ? copies.Read() : copies.Read().Prepend(ofServer))
        {
            switch (copy.State)
            {
                // If a copy cannot be read or comes from a newer version, the game does not open an older copy instead. The player can close
                // the program that uses the file, or update the game.
                case CopyState.Closed: throw GiveBack("text_profile_closed", copy);
                case CopyState.Newer: throw GiveBack("text_profile_newer", copy);

                case CopyState.Damaged or CopyState.Readable or CopyState.Refused:
                    Log.Exception(copy.Fault!, $"The saved city is {copy.State.ToString().ToLowerInvariant()} ({copy.Name})");
                    unusable.Add(copy);
                    break;

                case CopyState.Whole:
                    var answer = await AskInDoubt(copy, unusable);
                    var passedOver = unusable.Append(copy).TakeWhile(other => other.Name != answer.Name);
                    return new(answer, [.. passedOver, .. FindReplaced(answer)], answer == copy ? TroubleWith(copy, unusable) : null);
            }
        }

        if (unusable.Find(copy => copy.State is CopyState.Readable) is { } readable)
            return new(readable, [.. unusable.Where(copy => copy != readable)], SaveTrouble.Damaged);

        // A refused copy is whole, and a later version of the game may open it. So no new city begins.
        if (unusable.Find(copy => copy.State is CopyState.Refused) is { } refused) throw GiveBack("text_start_failed", refused);
        return new(null, unusable, unusable.Count > 0 ? SaveTrouble.Lost : null);
    }

    /// <summary>
    /// Creates the exception that ends the start. All copies of the city stay as they are, and the next start tries them all again.
    /// </summary>
    ProfileClosedException GiveBack(string textKey, SavedCopy copy)
    {
        starts.Forget();
        return new(textKey, copy.Fault);
    }

    /// <summary>
    /// Chooses the latest copy that is whole. Sometimes another copy may be better, and only the player can know it. Then the game asks him.
    /// </summary>
    /// <param name="latest">the latest whole copy</param>
    /// <param name="unusable">the copies that are later</param>
    async Task<SavedCopy> AskInDoubt(SavedCopy latest, List<SavedCopy> unusable)
    {
        // A start can also fail for a reason that has passed by now. So the game gives up a longer time of play only if the player wants it.
        var failed = unusable.Find(copy => copy is { State: CopyState.Refused, Profile: not null });
        bool costsPlay = failed is not null && failed.LastPlayed - latest.LastPlayed > MostPlayToLose;

        // If several starts in a row were cut off, the city may be the cause, but also a power cut, or a player who lost patience. Only the
        // player can know, so the game asks him.
        if (costsPlay || starts.CutOff >= CutOffStartsToAsk)
        {
            var usual = costsPlay ? failed! : latest;
            return await question.AskForEarlier(usual, copies.Read().Where(copy => copy.State is CopyState.Whole && !copy.HasContentOf(usual)));
        }

        // Another version of the game could not open these copies, or the player then chose other ones. With this version he may want them
        // back. What this version has passed over is offered once, since the reason may have passed.
        bool isOtherVersion = latest.File!.SavedBy is { } version && version != GameVersion.Current;
        var refused = copies.ReadRefused()
            .Where(copy => copy.State is CopyState.Whole && (isOtherVersion || starts.HasPassedOver(copy.File!.Content))).ToList();
        if (refused.Count == 0) return latest;
        var answer = await question.OfferRefused(latest, refused);
        foreach (var copy in refused.Where(copy => copy != answer)) await copies.Decline(copy);
        return answer;
    }

    /// <summary>Finds the latest whole copy on this computer if the server's city is about to take its place.</summary>
    IEnumerable<SavedCopy> FindReplaced(SavedCopy opened) => opened.Name == SavedCopies.NameOfServers
        ? copies.Read().Where(copy => copy.State is CopyState.Whole or CopyState.Refused or CopyState.Newer && !copy.WasSetAside).Take(1)
        : [];

    static SaveTrouble? TroubleWith(SavedCopy opened, List<SavedCopy> unusable) =>
        unusable.Exists(copy => copy.State is CopyState.Refused) ? SaveTrouble.Refused
        : opened.IsLatest ? null
        : SaveTrouble.Older;
}
