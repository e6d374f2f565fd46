/*
 * Turns text into strokes with a body, or into flat ones for depth 0. Text centres the line and
 * steps from letter to letter; for each, it looks up the paths in Strokes and hands them to
 * Stroke, which widens a path into ribs and covers them with Loft or Polygon. GroundText lays the
 * same text flat.
 */
using System.Numerics;

namespace Ostrevia.Art;

/// <summary>Writes letters and digits as strokes on a grid that is 4 wide and 6 high.</summary>
public sealed partial class Clay
{
    const double Gap = 1.6;

    /// <summary>
    /// Each point is two digits, the column and then the row from the bottom; a space leads on to
    /// the next point and | starts a new stroke. L runs from 06 down to 00 and on to 40. A
    /// character without an entry, such as a small letter, makes Text throw.
    /// </summary>
    static readonly Dictionary<char, string> Strokes = new()
    {
        ['A'] = "00 26 40|12 32", ['B'] = "00 06 36 45 44 33 03|33 42 41 30 00", ['C'] = "45 36 16 05 01 10 30 41", ['D'] = "00 06 26 45 41 20 00",
        ['E'] = "40 00 06 46|03 33", ['F'] = "00 06 46|03 33", ['G'] = "45 36 16 05 01 10 30 41 43 23", ['H'] = "00 06|40 46|03 43", ['I'] = "00 06",
        ['J'] = "01 10 30 41 46", ['K'] = "00 06|46 03 40", ['L'] = "06 00 40", ['M'] = "00 06 23 46 40", ['N'] = "00 06 40 46", ['O'] = "10 30 41 45 36 16 05 01 10",
        ['P'] = "00 06 36 45 44 33 03", ['Q'] = "10 30 41 45 36 16 05 01 10|22 50", ['R'] = "00 06 36 45 44 33 03|23 40", ['S'] = "01 10 30 41 42 33 13 04 05 16 36 45", ['T'] = "20 26|06 46",
        ['U'] = "06 01 10 30 41 46", ['V'] = "06 20 46", ['W'] = "06 10 24 30 46", ['X'] = "00 46|06 40", ['Y'] = "06 23 46|23 20", ['Z'] = "06 46 00 40",
        [' '] = "", ['0'] = "10 30 41 45 36 16 05 01 10", ['1'] = "05 26 20", ['2'] = "05 16 36 45 44 00 40", ['3'] = "05 16 36 45 44 33 42 41 30 10 01|33 23",
        ['4'] = "30 36 02 42", ['5'] = "46 06 04 34 43 41 30 10 01", ['6'] = "45 36 16 05 01 10 30 41 42 33 03", ['7'] = "06 46 10",
        ['8'] = "13 04 05 16 36 45 44 33 13 02 01 10 30 41 42 33", ['9'] = "01 10 30 41 45 36 16 05 04 13 43",
    };

    /// <summary>Adds a line of letters that stand on this place and look to the front.</summary>
    public Clay Text(string text, double height, Paint paint, double depth = .3)
    {
        // HI at height 3 has a unit of .5 and is 4 + 1.6 + .6 = 6.2 units or 3.1 wide, so x starts
        // at 1.55.
        double unit = height / 6, x = text.Sum(letter => Width(letter) + Gap) - Gap;
        x *= unit / 2;
        foreach (char letter in text)
        {
            foreach (string stroke in Strokes[letter].Split('|', StringSplitOptions.RemoveEmptyEntries)) At(x, 0).Stroke(stroke, unit, paint, depth);
            x -= (Width(letter) + Gap) * unit;
        }

        return this;

        static double Width(char letter) => letter is 'I' ? .6 : letter is '1' ? 2.6 : 4;
    }

    /// <summary>Paints a line of letters on the ground, to be read by somebody who looks to the front.</summary>
    public Clay GroundText(string text, double height, Paint paint) => At(0, 0, -height / 2, 180).Tilted(-90).Text(text, height, paint, 0);

    void Stroke(string stroke, double unit, Paint paint, double depth)
    {
        // Somebody who stands in front of the letters has +x on his left, so the text runs towards -x.
        Vector2[] line = [.. stroke.Split(' ').Select(point => new Vector2(-(point[0] - '0'), point[1] - '0' + .5f) * (float)unit)];
        // A ring such as O ends on its first point. Its first and last ribs then use the same two
        // directions and coincide, so the loop closes without end faces.
        bool ring = line[0] == line[^1];
        float half = (float)unit * .55f, thick = (float)depth / 2;
        var ribs = new Vector3[line.Length][];
        for (int i = 0; i < line.Length; i++)
        {
            var come = Direction(i > 0 ? i - 1 : ring ? line.Length - 2 : 0);
            var go = Direction(i < line.Length - 1 ? i : ring ? 0 : line.Length - 2);
            // This is the mitre of a corner: half on a straight run, 1.41 * half at a right angle.
            // The floor of .35 keeps sharp corners short: the tip of V would otherwise reach 3.16
            // * half, but gets 1.81 * half.
            var across = new Vector2(come.Y + go.Y, -come.X - go.X) * half / MathF.Max(.35f, 1 + Vector2.Dot(come, go));
            var end = line[i] + (ring ? default : i == 0 ? -go * half : i == line.Length - 1 ? come * half : default);
            ribs[i] = depth > 0
                ? [new(end + across, -thick), new(end + across, thick), new(end - across, thick), new(end - across, -thick)]
                : [new(end + across, 0), new(end - across, 0)];
        }

        if (depth > 0) Loft(_ => paint, ribs, 20, ring);
        else for (int i = 1; i < ribs.Length; i++) Polygon(paint, ribs[i - 1][0], ribs[i][0], ribs[i][1], ribs[i - 1][1]);

        Vector2 Direction(int from) => Vector2.Normalize(line[from + 1] - line[from]);
    }
}
