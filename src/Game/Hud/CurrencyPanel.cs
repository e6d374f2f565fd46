/*
 * Keeps a money counter in step with the inventory, but lets it lag behind while winnings are
 * still flying in. The inventory holds the real amount, _shown is what the label says, and _wait
 * counts down until the panel stops waiting for icons. Drop messages raise _shown step by step,
 * while loading, spending and a wait that has run out jump to the real amount through CatchUp.
 */
namespace Ostrevia.Game;

/// <summary>
/// Lets a counter follow what the player has. What was won counts when its icons arrive, or when none has come for a
/// while; what was spent counts at once.
/// </summary>
public sealed class CurrencyPanel
{
    const int SecondsToWait = 3;

    readonly int _currency;
    readonly Label _amount;
    readonly IInventoryService _inventory;
    readonly ILocalizationService _texts;
    int _shown, _wait;

    public CurrencyPanel(
        int currency,
        Label amount,
        IInventoryService inventory,
        ILocalizationService texts,
        IInventoryEventsDispatcher events,
        ITimeService time,
        IMessageService messages)
    {
        _currency = currency;
        _amount = amount;
        _inventory = inventory;
        _texts = texts;
        events.OnInventoryLoaded += CatchUp;
        events.OnItemChanged += (_, change, _) =>
        {
            _wait = SecondsToWait;
            if (change < 0) CatchUp();
        };
        messages.AddListener<DropAnimationMessage>(message =>
        {
            if (message.DropInfo.DropEntity?.Id != currency) return;
            _wait = SecondsToWait;
            Show(_shown + message.DropInfo.Count);
        });
        time.OnPerSecondUpdate += () =>
        {
            // The wait runs down only while the counter differs from the inventory. From 3 it
            // passes 2, 1 and 0, so the fourth tick without a change or an icon catches up.
            if (_shown != _inventory.GetItemCount(_currency) && --_wait < 0) CatchUp();
        };
    }

    void CatchUp() => Show(_inventory.GetItemCount(_currency));

    void Show(int count)
    {
        // The counter never passes what the player has: with 100 shown and 150 owned, an icon
        // worth 60 gives 150, not 160.
        _shown = Math.Min(count, _inventory.GetItemCount(_currency));
        _amount.Text = _texts.LocalizeCount(_shown);
    }
}

public static class CurrencyPanelRegister
{
    public static void FollowMoney(this ServicesSystem services, Money money)
    {
        Follow(GameConst.HARD_ID, money.Hard);
        Follow(GameConst.SOFT_ID, money.Soft);

        // The result can be dropped because the handlers that the constructor adds keep the panel
        // alive.
        void Follow(int currency, Counter counter) => _ = services.New<CurrencyPanel>(currency, counter.Amount);
    }
}
