using static Ostrevia.LocalServer.Neighbours;

namespace Ostrevia.LocalServer;

/// <summary>
/// Holds the letters to the player. The game does not save them, so each letter is sent again until the player has accepted it. A letter with a
/// friend code is sent until he has also used the code. Letters that are older than a month are removed on the next Monday.
/// </summary>
sealed class Mailbox(StateFile file, Neighbours neighbours, Func<Calendar> calendar)
{
    const int WelcomeId = 1, ReturnGiftId = 2, FirstCodeId = 3;
    const int Coins = 35, Coffee = 529, Adrenalin = 530;
    const int WeeklyTexts = 4, FestivalSlot = 0;
    const string ReturnGiftKey = "5d1c7a3e-92b4-4f60-8a1d-3e7c0b6f2a95";

    // Days are counted from 1 January 1970, which was a Thursday.
    const int FirstMonday = 4;

    Circle Circle => file.State.Circle;

    public object[] Letters() =>
    [
        .. Circle.Letters.Where(letter => letter.Items.Length > 0 || !IsFriend(letter)).Select(letter => new
        {
            v = new
            {
                id = letter.Id,
                msg = $"%{letter.TextKey}%",
                ts = letter.SentAt,
                items = letter.Items.Select(item => new { id = item.Id, count = item.Count }),
            },
        }),
    ];

    /// <summary>Posts a letter, and returns false when a letter with this id was sent before.</summary>
    public bool Post(int id, string textKey, params LetterItem[] items) => Post(new(id, textKey, neighbours.Now, items));

    /// <summary>
    /// Removes a letter that the player accepts. When this succeeds, the game gives him the letter's presents. A letter with a friend code
    /// stays without its present, because the player still needs the code.
    /// </summary>
    public void Accept(int id)
    {
        if (Circle.Letters.Find(sent => sent.Id == id && sent.Items.Length > 0) is not { } letter) throw new RefusedException(404, "no such message");
        Remove(letter);
        if (id is >= FirstCodeId and < FirstCodeId + Contacts.Hidden) Circle.Letters.Add(letter with { Items = [] });
    }

    public void Welcome() => Post(WelcomeId, "text_mail_welcome", new LetterItem(Coins, 1000));

    /// <summary>Posts the gift that belongs to a key. The only such gift is for a player who returns after a long time.</summary>
    public void PostPrepared(string? key)
    {
        if (key != ReturnGiftKey) throw new RefusedException(404, "no such key");
        if (!Post(ReturnGiftId, "text_mail_return_gift", new LetterItem(Coins, 3000), new LetterItem(Coffee, 2)))
            throw new RefusedException(409, "the key was used");
    }

    public void PostThoseOfADay(long time)
    {
        // The codes of the hidden neighbours come in the second, fourth and sixth week.
        for (int code = 0; code < Contacts.Hidden; code++)
            if (time >= file.State.Founded + (2 * code + 1) * Week) Post(new(FirstCodeId + code, $"text_mail_code_{code + 1}", time, [new(Coins, 500)]));

        long day = time / Day;
        if (day % 7 != FirstMonday) return;
        int week = (int)(day / 7);
        Post(new(week, MondayTextKey((int)day), time, [new(week % 2 == 0 ? Coffee : Adrenalin, 1)]));

        // The game hides a letter after thirty days.
        foreach (var old in Circle.Letters.FindAll(letter => letter.SentAt < time - 31 * Day)) Remove(old);
    }

    /// <summary>
    /// Whether the letter's friend code was used. Nobody needs a used code, so a letter that holds nothing else is no longer sent.
    /// </summary>
    bool IsFriend(Letter code) => Circle.Friends.Contains(Uids[^(Contacts.Hidden - (code.Id - FirstCodeId))]);

    /// <summary>
    /// Returns the key of the text in the Monday letter. Each festival has a text of its own, and a week without a festival gets a greeting.
    /// </summary>
    string MondayTextKey(int day) => calendar().Find(day * Calendar.MostSlots + FestivalSlot) is { } festival
        ? $"text_mail_festival_{festival.Entity}"
        : $"text_mail_week_{day / 7 % WeeklyTexts + 1}";

    void Remove(Letter letter)
    {
        Circle.Letters.Remove(letter);
        Circle.AcceptedLetters.Add(letter.Id);
    }

    bool Post(Letter letter)
    {
        if (Circle.AcceptedLetters.Contains(letter.Id) || Circle.Letters.Exists(sent => sent.Id == letter.Id)) return false;
        Circle.Letters.Add(letter);
        return true;
    }
}
