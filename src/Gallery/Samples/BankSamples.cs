/*
 * Brings a played game to various states of the bank window, one for each method marked as a
 * sample. A sample sends the opening message itself, or goes through OpenAtEnd to reach the last
 * cards, or through Open to have offers running.
 */
namespace Ostrevia.Gallery;

static class BankSamples
{
    [Sample<BankWindow>]
    static void Coins(PlayedGame game) => game.Send(new OpenBankWindowMessage(BankPageType.Coins));

    [Sample<BankWindow>]
    static void Banknotes(PlayedGame game) => game.Send(new OpenBankWindowMessage(BankPageType.Banknotes));

    [Sample<BankWindow>]
    static void Resources(PlayedGame game) => game.Send(new OpenBankWindowMessage(BankPageType.Resources));

    [Sample<BankWindow>]
    static void LargestCoinPacks(PlayedGame game) => OpenAtEnd(game, BankPageType.Coins);

    [Sample<BankWindow>]
    static void LargestBanknotePacks(PlayedGame game) => OpenAtEnd(game, BankPageType.Banknotes);

    [Sample<BankWindow>]
    static void LastResources(PlayedGame game) => OpenAtEnd(game, BankPageType.Resources);

    /// <summary>
    /// Schedules nothing first, unlike the samples below that use the same page.
    /// </summary>
    [Sample<BankWindow>]
    static void NoOffers(PlayedGame game) => game.Send(new OpenBankWindowMessage(BankPageType.Action));

    [Sample<BankWindow>]
    static void PlainPairAndDouble(PlayedGame game) => Open(game, BankPageType.Action, "lost-luggage", "full-tanks", "town-festival");

    [Sample<BankWindow>]
    static void TripleAndArt(PlayedGame game) => Open(game, BankPageType.Action, "new-quarter", "room-to-grow");

    [Sample<BankWindow>]
    static void SeveralPacks(PlayedGame game) => Open(game, BankPageType.Action, "hangar-sale");

    [Sample<BankWindow>]
    static void TwiceAsMuch(PlayedGame game) => Open(game, BankPageType.Coins, "double-coins");

    [Sample<BankWindow>]
    static void LongFormerPrice(PlayedGame game) => Open(game, BankPageType.Banknotes, "banknotes-offer");

    /// <summary>
    /// Opens the page, waits, and only then asks for the window, since its cards must exist before
    /// the list can be moved. The last card has the index Count - 1.
    /// </summary>
    static void OpenAtEnd(PlayedGame game, BankPageType page)
    {
        game.Send(new OpenBankWindowMessage(page));
        game.Wait(4);
        var bank = game.View<BankWindow>();
        game.Do(() => bank.Cards.Centre(bank.Cards.List.Items.Count - 1));
    }

    /// <summary>
    /// Sets the level and schedules the offers before the window opens, so that it finds them when
    /// it builds its page.
    /// </summary>
    static void Open(PlayedGame game, BankPageType page, params string[] offers)
    {
        game.AtLevel(14);
        foreach (string offer in offers) game.Schedule(offer);
        game.Send(new OpenBankWindowMessage(page));
    }
}
