/*
 * Draws one TransportValues snapshot in two pieces: a panel with the parameters and health, and a
 * sign with the name and stars. Neither piece keeps the snapshot or listens to the vehicle, so a
 * change shows only after another Show with fresh values. FleetWindow.Show hands both the same
 * snapshot.
 */
namespace Ostrevia.Game;

/// <summary>Shows the properties and the health of the selected vehicle.</summary>
public sealed class TransportInfoView3_0 : Column
{
    public readonly TransportParameters Parameters;
    public readonly ProgressBar Health = new() { Grow = 1 };

    public TransportInfoView3_0(FleetWindowKind kind)
    {
        Parameters = new(kind);
        Surface = Backgrounds.Paper(30);
        Solid = true;
        Padding = new(24, 16, 24, 22);
        Spacing = 8;
        Stretch = true;
        var strength = new Row(Labels.Value("text_strength"), Health) { Spacing = 16, Padding = new(0, 6, 0, 0) };
        Add(Labels.Value("text_parameters"), Parameters, strength);
    }

    public void Show(TransportValues values)
    {
        Parameters.Show(values);
        Health.Part = values.HealthPart;
        Health.Text.Text = values.HealthText;
    }
}

/// <summary>Shows the name and the stars of the selected vehicle, on a sign above the showcase.</summary>
public sealed class TransportSign : Row
{
    public readonly Label Caption = new("", Boards.Title) { Narrows = true };
    public readonly Stars Stars = new(42);

    public TransportSign()
    {
        Surface = Backgrounds.Plate(30);
        Height = 84;
        Padding = new(40, 0, 32, 0);
        Spacing = 24;
        Add(Caption, Stars);
    }

    public void Show(TransportValues values)
    {
        Caption.Text = values.Name;
        // Sets how many stars appear and how many are on: 5 stars with 2 upgrades give StarsOn 2
        // and StarsOff 3, so five appear, two on.
        values.ShowStars(Stars);
    }
}
