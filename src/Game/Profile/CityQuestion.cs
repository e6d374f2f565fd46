namespace Ostrevia.Game;

/// <summary>Asks the player which saved copy of his city the game shall open.</summary>
public sealed class CityQuestion(IMainScene scene, ILocalizationService texts, ITimeService time)
{
    /// <summary>How many copies a question offers beside the present one.</summary>
    public const int MostOffers = 4;

    /// <summary>
    /// Lets the player choose between the present copy and up to four others. If there is no other copy, the present one is returned without a
    /// question.
    /// </summary>
    /// <param name="reason">the key of the text that says why the player has to choose</param>
    /// <param name="present">the copy in which the player has played last</param>
    public async Task<SavedCopy> Ask(string reason, SavedCopy present, IEnumerable<SavedCopy> others)
    {
        // Two copies that differ by some minutes look like one to the player.
        List<SavedCopy> offers = [];
        foreach (var copy in others)
            if (offers.Append(present).All(copy.DiffersFrom)) offers.Add(copy);
        if (offers.Count == 0) return present;

        SavedCopy[] choices = [.. offers.Take(MostOffers), present];
        var buttons = Array.ConvertAll(choices, copy =>
        {
            string name = copy == present ? texts.Localize("btn_present_save") : TimeOf(copy);
            return new NoticeButton($"{texts.LocalizeCount(copy.Population)} · {name}", ButtonColour.White, GameConst.Population_LIMIT_ICON);
        });
        var answer = await scene.GameLoader.Ask(new(texts.LocalizeFormat(reason, TimeOf(present)), buttons));
        return choices[Array.FindIndex(buttons, button => ReferenceEquals(button, answer))];
    }

    /// <summary>
    /// Tells how old a copy is, and what time it was. Hours and days are counted by the player's clock, so that of two copies the older one never
    /// looks newer: in full days, "1 d ago · 20:22" could be older than "1 d ago · 19:53". No line breaks within it.
    /// </summary>
    string TimeOf(SavedCopy copy)
    {
        var now = TimeServiceExtension.ToLocalTime(time.NowUtcUnixTime);
        var played = TimeServiceExtension.ToLocalTime(copy.LastPlayed);
        string age = (now - played).TotalHours switch
        {
            < 1 => texts.LocalizeAge(time.NowUtcUnixTime - copy.LastPlayed),
            < 24 => texts.LocalizeFormat("text_hour_ago", (int)(now - played.Date).TotalHours - played.Hour),
            _ => texts.LocalizeFormat("text_days_ago", (now.Date - played.Date).Days),
        };
        return $"{age} · {played:HH:mm}".Replace(' ', '\u00A0');
    }
}
