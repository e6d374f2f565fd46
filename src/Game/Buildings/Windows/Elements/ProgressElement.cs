namespace Ostrevia.Game;

/// <summary>"3 / 10" as a text, whose first number is red until it reaches the second.</summary>
public sealed class UIViewProgressElementModel
{
    public ObservableString Text { get; } = new();

    public void Setup(int current, int total) => Text.Value = $"<color=#{(current < total ? "DA1E1E" : "3B7D00")}>{current} /</color> {total}";
}
