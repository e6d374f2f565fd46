using System.Numerics;

namespace Ostrevia.Game.Tests;

/// <summary>Looks at a screen as a careful reader would: every text can be read, nothing lies over another thing or beyond the edge.</summary>
static class LayoutCheck
{
    const float SmallestText = 14;

    /// <summary>The windows that the game is made for, in pixels.</summary>
    public static TheoryData<int, int> Screens => new() { { 1280, 720 }, { 1920, 1080 }, { 2560, 1080 }, { 1024, 768 } };

    public static void AssertRight(View top, Hands hands)
    {
        var labels = new List<Label>();
        top.FindAll(labels);
        labels.RemoveAll(label => label.Text == "" || !hands.Sees(label));
        Assert.NotEmpty(labels);
        foreach (var label in labels)
        {
            Assert.True(label.SeenTextSize >= SmallestText, $"\"{label.Text}\" is only {label.SeenTextSize} high");
            Assert.True(IsWhole(label, hands), $"\"{label.Text}\" is cut off at {label.ScreenBounds}, seen {hands.SeenOf(label)}");
            foreach (var other in labels)
                Assert.True(label == other || Overlap(label, other) < 2, $"\"{label.Text}\" lies over \"{other.Text}\"");
        }

        var buttons = new List<Button>();
        top.FindAll(buttons);
        buttons.RemoveAll(button => !hands.Sees(button));
        foreach (var button in buttons)
        {
            Assert.True(hands.CanTap(button), $"The button \"{button.Find<Label>()?.Text}\" cannot be reached");
            foreach (var label in labels)
                Assert.True(Overlap(label, button) < 2 || IsAsWide(button, label), $"\"{label.Text}\" runs into the button at {button.ScreenBounds}");
        }
    }

    /// <summary>What scrolls may be cut off, all else may not.</summary>
    static bool IsWhole(View view, Hands hands)
    {
        for (Node? above = view; above is not null; above = above.Parent)
            if (above is ScrollView) return true;
        return Vector2.Distance(hands.SeenOf(view).Size, view.ScreenBounds.Size) < 2;
    }

    /// <summary>A tag may stand half above the edge of a button, yet no text may run out at its sides.</summary>
    static bool IsAsWide(View view, View other) =>
        other.ScreenBounds.Left > view.ScreenBounds.Left - 2 && other.ScreenBounds.Right < view.ScreenBounds.Right + 2;

    static float Overlap(View a, View b)
    {
        var shared = a.ScreenBounds.Intersect(b.ScreenBounds);
        return Math.Min(shared.Width, shared.Height);
    }
}
