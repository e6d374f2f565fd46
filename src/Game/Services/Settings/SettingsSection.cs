/*
 * Gives the settings sections a common look; the base constructor runs before the derived one's
 * body, so the heading stands above the rows added there.
 */
namespace Ostrevia.Game;

/// <summary>A sheet of the settings, with its heading.</summary>
public class SettingsSection : Column
{
    public SettingsSection(string titleKey, string symbol)
    {
        Surface = Backgrounds.Paper();
        Padding = new(32, 26, 32, 32);
        Spacing = 14;
        Stretch = true;
        var icon = new Image(Assets.Picture(symbol)) { Size = new(36), Tint = Palette.Blue };
        Add(new Row(icon, Labels.Heading(titleKey)) { Spacing = 14, Padding = new(4, 0, 0, 6) });
    }
}
