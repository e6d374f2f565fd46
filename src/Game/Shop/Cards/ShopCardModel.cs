namespace Ostrevia.Game;

/// <summary>A place in the row of cards.</summary>
public abstract class CardData
{
    /// <summary>The cards at this place.</summary>
    public abstract IEnumerable<ShopCardModel> Cards { get; }
}

/// <summary>
/// The card of one thing. The content of the card is created only when the card gets a view, so that a long page opens as fast as a short one.
/// </summary>
public class ShopCardModel(Entity item, Func<CardContent> describe) : CardData, ISubscribing
{
    bool _isShown;

    public Entity Item => item;
    public ObservableValue<CardContent?> Content { get; } = new(null);
    public UIAnimationProvider CardAnimation { get; } = new();
    public UiViewRectTransformProvider BuyButtonRectTransform { get; } = new();

    /// <summary>The badge of the card. Null for a card that is never marked as new.</summary>
    public IndicatorModel? Indicator { get; init; }

    /// <summary>The video button of a boost that is paid with a video.</summary>
    public VideoButtonModel? Video { get; init; }

    public override IEnumerable<ShopCardModel> Cards => [this];

    public virtual void Subscribe()
    {
        _isShown = true;
        Refresh();
    }

    public virtual void Unsubscribe() => _isShown = false;

    public void Refresh()
    {
        if (_isShown) Content.Value = describe();
    }
}

/// <summary>The card of a boost. While the boost is running, the card shows the remaining time.</summary>
public sealed class BuffCardModel(Entity buff, Func<CardContent> describe, IBuffSystem buffs, ITimeService time) : ShopCardModel(buff, describe)
{
    public override void Subscribe()
    {
        buffs.OnAddBuff += OnBuffsChanged;
        buffs.OnRemoveBuff += OnBuffsChanged;
        time.OnPerSecondUpdate += CountDown;
        base.Subscribe();
    }

    public override void Unsubscribe()
    {
        base.Unsubscribe();
        buffs.OnAddBuff -= OnBuffsChanged;
        buffs.OnRemoveBuff -= OnBuffsChanged;
        time.OnPerSecondUpdate -= CountDown;
    }

    void OnBuffsChanged(Entity changed) => Refresh();

    void CountDown()
    {
        if (buffs.TryGetBuff(Item, out _)) Refresh();
    }
}

/// <summary>Two small cards, one above the other. The last pair of a page may have only one card.</summary>
public sealed class ShopCardPareModel(ShopCardModel firstCard, ShopCardModel? secondCard) : CardData
{
    public ShopCardModel FirstCard => firstCard;
    public ShopCardModel? SecondCard => secondCard;
    public override IEnumerable<ShopCardModel> Cards => secondCard is null ? [firstCard] : [firstCard, secondCard];
}
