namespace Ostrevia.Game;

/// <summary>Asks the player which saved copy of his city the game shall open.</summary>
public sealed class CityQuestion(IMainScene scene, ILocalizationService texts, ITimeService time)
{
    /// <summary>How many copies a question offers beside the usual one.</summary>
    public const int MostOffers = 3;

    /// <param name="last">the copy with which the last starts did not reach the city; "try again" opens it</param>
    /// <param name="all">all copies of the city that the game can open</param>
    public Task<SavedCopy> AskForAnother(SavedCopy last, IEnumerable<SavedCopy> all) =>
        Ask(texts.LocalizeFormat("text_start_cut_off", TimeOf(last)), new(texts.Localize("btn_try_again"), ButtonColour.Orange), last, all);

    /// <param name="present">the copy that would be opened without a question</param>
    /// <param name="kept">copies that were set aside although they were not damaged</param>
    public Task<SavedCopy> OfferKept(SavedCopy present, IEnumerable<SavedCopy> kept) =>
        Ask(texts.LocalizeFormat("text_city_refused", TimeOf(present)), ButtonOf(present), present, kept);

    /// <summary>
    /// Lets the player choose between the usual copy and up to three other copies. If there is no other copy, the usual copy is returned without a
    /// question.
    /// </summary>
    async Task<SavedCopy> Ask(string text, NoticeButton usualButton, SavedCopy usual, IEnumerable<SavedCopy> others)
    {
        // Two copies that differ by some minutes look like one to the player.
        List<SavedCopy> offers = [];
        foreach (var copy in others)
            if (offers.Append(usual).All(other => other.MayHoldMoreThan(copy) || copy.MayHoldMoreThan(other))) offers.Add(copy);
        if (offers.Count == 0) return usual;

        NoticeButton[] buttons = [.. offers.Take(MostOffers).Select(ButtonOf), usualButton];
        var answer = await scene.GameLoader.Ask(new(text, buttons));
        return ReferenceEquals(answer, usualButton) ? usual : offers[Array.FindIndex(buttons, button => ReferenceEquals(button, answer))];
    }

    /// <summary>Creates a button that shows how many people live in a copy, and when it was saved.</summary>
    NoticeButton ButtonOf(SavedCopy copy) =>
        new($"{texts.LocalizeCount(copy.Population)} · {TimeOf(copy)}", ButtonColour.White, GameConst.Population_LIMIT_ICON);

    /// <summary>
    /// Tells how old a copy is, and what time it was. Without the time, two copies of the same day would look alike. No line breaks within it.
    /// </summary>
    string TimeOf(SavedCopy copy)
    {
        string age = texts.LocalizeAge(time.NowUtcUnixTime - copy.LastPlayed);
        return $"{age} · {TimeServiceExtension.ToLocalTime(copy.LastPlayed):HH:mm}".Replace(' ', '\u00A0');
    }
}
