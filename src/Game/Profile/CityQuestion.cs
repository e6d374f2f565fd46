namespace Ostrevia.Game;

/// <summary>Asks the player which saved copy of his city the game shall open.</summary>
public sealed class CityQuestion(IMainScene scene, ILocalizationService texts, ITimeService time)
{
    const int MostOffers = 3;

    /// <param name="latest">the copy that "try again" opens</param>
    /// <param name="earlier">other copies of the city that the game can open, usually older ones</param>
    public Task<SavedCopy> AskForEarlier(SavedCopy latest, IEnumerable<SavedCopy> earlier) =>
        Ask(texts.LocalizeFormat("text_start_cut_off", TimeOf(latest)), "btn_try_again", latest, earlier);

    /// <param name="present">the copy that is opened when the player declines</param>
    /// <param name="refused">copies that were set aside although they were not damaged</param>
    public Task<SavedCopy> OfferRefused(SavedCopy present, IEnumerable<SavedCopy> refused) =>
        Ask(texts.LocalizeFormat("text_city_refused", TimeOf(present)), GameConst.BTN_CANCEL, present, refused);

    /// <summary>
    /// Lets the player choose between the usual copy and up to three other copies. The buttons of the other copies show when these were saved. If
    /// there is no other copy, the usual copy is returned without a question.
    /// </summary>
    async Task<SavedCopy> Ask(string text, string usualKey, SavedCopy usual, IEnumerable<SavedCopy> others)
    {
        var offers = others.DistinctBy(TimeOf).Take(MostOffers).ToDictionary(copy => new NoticeButton(TimeOf(copy), ButtonColour.White));
        if (offers.Count == 0) return usual;
        var answer = await scene.GameLoader.Ask(new(text, [.. offers.Keys, new(texts.Localize(usualKey), ButtonColour.Orange)]));
        return offers.GetValueOrDefault(answer, usual);
    }

    /// <summary>
    /// Tells how old a copy is, and what time it was. Without the time, two copies of the same day would look alike. No line breaks within it.
    /// </summary>
    string TimeOf(SavedCopy copy)
    {
        string age = texts.LocalizeAge(time.NowUtcUnixTime - copy.LastPlayed);
        return $"{age} · {TimeServiceExtension.ToLocalTime(copy.LastPlayed):HH:mm}".Replace(' ', '\u00A0');
    }
}
