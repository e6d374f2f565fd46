namespace Ostrevia.Game;

/// <summary>
/// A small reward on a card or in a table: a picture and a count, without frame or name. Big rewards with stars and a hint are an
/// <see cref="ItemModel"/> in an <see cref="ItemCell"/>.
/// </summary>
public sealed class RewardElementModel
{
    public ObservableSprite Icon { get; } = new();
    public ObservableString Count { get; } = new();
    public ObservableBool CountVisibility { get; } = new(true);

    /// <summary>Tints the count; white leaves it as it is.</summary>
    public ObservableColor CounterColor { get; } = new(Colour.White);

    /// <summary>A tap on the picture does the same, also while the button is hidden.</summary>
    public UIViewButtonReceiver InfoButton { get; } = new();

    public ObservableBool InfoButtonVisibility { get; } = new();
}
