namespace Ostrevia.Game;

/// <summary>Asks the player which saved copy of his city the game shall open.</summary>
public sealed class CityQuestion(IMainScene scene, ILocalizationService texts, ITimeService time)
{
    const int MostOffers = 3;

    /// <param name="latest">the copy that "try again" opens</param>
    /// <param name="earlier">other copies of the city that the game can open, usually older ones</param>
    public Task<SavedCopy> AskForEarlier(SavedCopy latest, IEnumerable<SavedCopy> earlier) =>
        Ask("text_start_cut_off", "btn_try_again", latest, earlier);

    /// <param name="present">the copy that is opened when the player declines</param>
    /// <param name="refused">copies that were set aside although they were not damaged</param>
    public Task<SavedCopy> OfferRefused(SavedCopy present, IEnumerable<SavedCopy> refused) =>
        Ask("text_city_refused", GameConst.BTN_CANCEL, present, refused);

    /// <summary>
    /// Lets the player choose between the usual copy and up to three other copies. The buttons of the other copies show how old these are. If
    /// there is no other copy, the usual copy is returned without a question.
    /// </summary>
    async Task<SavedCopy> Ask(string textKey, string usualKey, SavedCopy usual, IEnumerable<SavedCopy> others)
    {
        var offers = others.DistinctBy(AgeOf).Take(MostOffers).ToDictionary(copy => new NoticeButton(AgeOf(copy), ButtonColour.White));
        if (offers.Count == 0) return usual;
        var answer = await scene.GameLoader.Ask(new(texts.Localize(textKey), [.. offers.Keys, new(texts.Localize(usualKey), ButtonColour.Orange)]));
        return offers.GetValueOrDefault(answer, usual);
    }

    string AgeOf(SavedCopy copy) => texts.LocalizeAge(time.NowUtcUnixTime - copy.LastPlayed);
}
