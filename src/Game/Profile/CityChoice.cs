namespace Ostrevia.Game;

/// <summary>Thrown when the game cannot open the saved city, but may not begin a new one either.</summary>
public sealed class ProfileClosedException(string textKey, Exception? inner) : StartException(textKey, inner);

/// <param name="Copy">the copy that is opened; null when a new city begins</param>
/// <param name="Spared">
/// the copies that get other names before a save could overwrite them: those that the game could not open, and the latest whole copy if the
/// player has chosen another
/// </param>
/// <param name="Trouble">what the player has to know about the choice; null when there is nothing to tell</param>
public sealed record ChosenCity(SavedCopy? Copy, IReadOnlyList<SavedCopy> Spared, SaveTrouble? Trouble)
{
    /// <summary>The kept copies to which the player has preferred the opened one. Once he has reached the city, he is not asked about them again.</summary>
    public IReadOnlyList<SavedCopy> Declined { get; init; } = [];
}

/// <summary>
/// Decides which copy of the city a start opens. A copy from a newer version ends the start. Otherwise the game opens the latest whole copy that
/// has not failed to load, or else the latest damaged one whose containers can all be read. If there are only whole copies that have failed, the
/// start ends. Only without any of these does a new city begin. Of several copies that the player has left at once, the latest is offered at the
/// next starts, and the others only after failures.
/// </summary>
public sealed class CityChoice(SavedCopies copies, EarlierStarts starts, CityQuestion question)
{
    const int CutOffStartsToAsk = 3, FailuresToGiveUp = 3;

    IReadOnlyList<SavedCopy> _declined = [];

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

                // When the game has failed with several copies, it is hardly their fault. Those that the player has declined stay among his choices.
                case CopyState.Whole when SavedCopies.IsDeclined(copy.Name) && unusable.Count(other => other.State is CopyState.Refused) >= FailuresToGiveUp:
                    break;

                case CopyState.Whole:
                    var opened = await ChooseFrom(copy, ofServer);

                    // Some minutes of play are not worth a word. But the next save also replaces the copy on the server, so that one is always kept.
                    var missed = unusable.Append(copy).TakeWhile(other => other.Name != opened.Name && !other.WasSetAside)
                        .Where(other => other.State is CopyState.Damaged or CopyState.Readable || other == ofServer || other.MayHoldMoreThan(opened)).ToList();
                    SaveTrouble? trouble =
                        !copy.IsLatest && !unusable.Exists(other => other is { State: CopyState.Refused, IsLatest: true }) ? SaveTrouble.Older
                        : missed.Exists(other => other.State is CopyState.Refused) && !opened.DiffersFrom(copy) ? SaveTrouble.Refused
                        : null;
                    return new(opened, [.. missed, .. FindReplaced(opened)], trouble) { Declined = _declined };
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
        starts.TryAllAgain();
        return new(textKey, copy.Fault);
    }

    /// <summary>
    /// Chooses the latest whole copy. If another copy may hold much that this one lacks, only the player can know which is better. Then the game
    /// asks him.
    /// </summary>
    async Task<SavedCopy> ChooseFrom(SavedCopy latest, SavedCopy? ofServer)
    {
        if (starts.LastWasInVain)
        {
            // The starts may have failed for a reason that has passed by now. So the player may also try those copies again.
            var all = ofServer is null ? copies.Read() : copies.Read().Prepend(ofServer);
            var loadable = all.Where(copy => copy is { State: CopyState.Whole or CopyState.Refused, Profile: not null }).ToList();
            var present = loadable[0].DiffersFrom(latest) ? loadable[0] : latest;
            var tried = loadable.MaxBy(LastTryOf)!;
            bool wasNoChoice = !latest.DiffersFrom(present) && !latest.DiffersFrom(tried);
            if (wasNoChoice && starts.CutOff < CutOffStartsToAsk) return latest;

            // Perhaps the game cannot load one of two copies of the same minutes. So the player is offered the one whose last try is the longest ago.
            SavedCopy FindLeastTried(SavedCopy like) => loadable.Where(copy => !copy.DiffersFrom(like)).Prepend(like).MinBy(LastTryOf)!;

            // The question may not have room for all copies, so the one that was tried last comes first, and those that the player has declined last.
            var others = loadable.OrderBy(copy => SavedCopies.IsDeclined(copy.Name)).ThenBy(LastTryOf).ThenByDescending(copy => copy.LastPlayed).Prepend(tried);
            return await copies.Want(await question.Ask("text_start_cut_off", FindLeastTried(present), others.Select(FindLeastTried)));
        }

        // A player who does not know yet that his last save is damaged or missing cannot compare. The next start offers the other copies.
        if (!latest.IsLatest) return latest;

        // Each copy that was kept is offered until the player prefers the present one.
        var kept = copies.ReadKept().Where(copy => copy.State is CopyState.Whole && copy.Name != latest.Name).Take(CityQuestion.MostOffers).ToList();
        if (kept.Count == 0) return latest;
        var answer = await question.Ask("text_city_refused", latest, kept);
        if (answer == latest) _declined = kept;
        return answer;
    }

    int LastTryOf(SavedCopy copy) => starts.FindLastTry(copy.File!.Content);

    /// <summary>Finds the latest whole copy on this computer if the server's city is about to take its place.</summary>
    IEnumerable<SavedCopy> FindReplaced(SavedCopy opened) => opened.Name == SavedCopies.NameOfServers
        ? copies.Read().Where(copy => copy.State is CopyState.Whole or CopyState.Refused or CopyState.Newer && !copy.WasSetAside).Take(1)
        : [];
}
