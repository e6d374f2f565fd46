/*
 * Fills a view with samples in its constructor: buttons by colour and state, ten grounds, lines in
 * many scripts, and labels with special styles. Place gives each sample a fixed rectangle measured
 * from the bottom left corner, so rows that run down the screen subtract from y.
 */
using System.Numerics;

namespace Ostrevia.Gallery;

sealed class ButtonSheet : View
{
    public ButtonSheet()
    {
        (AnchorMin, AnchorMax) = (Corner.BottomLeft, Corner.TopRight);
        // The row number picks both the text and the ButtonColour, so there must be a text for
        // each of the six rows.
        string[] texts = ["Start", "1 200", "Collect", "Level 8", "Cancel", "Sell"];
        for (int row = 0; row < 6; row++)
        {
            for (int column = 0; column < 4; column++)
            {
                // Row 0 starts at y = 921, and each further row 68 lower, which leaves gaps of 11.
                var at = new Rect(56 + column * 164, 1080 - 102 - row * 68 - 57, 152, 57);
                Add(Place(new Image(ButtonFaces.Of((ButtonColour)row).For((ControlState)column)) { KeepsProportions = false }, at));
                Add(Place(new Label(texts[row], ButtonFaces.Text((ButtonColour)row, 23, column < 3)), at));
            }
        }

        Picture[] grounds = [Grounds.Plate(), Grounds.Paper(), Grounds.Well(), Grounds.ShortWell(), Grounds.Amber(), Grounds.Row(), Grounds.HoveredRow(), Grounds.Green(), Grounds.SunkCounter, Grounds.Ring(22)];
        // Five grounds to a row: number 7 lands in column 2 of the second row, at x = 1220, y =
        // 740.
        for (int i = 0; i < grounds.Length; i++)
            Add(Place(new Image(grounds[i]) { KeepsProportions = false }, new(780 + i % 5 * 220, 880 - i / 5 * 140, 190, 100)));
        string[] lines =
        [
            "The quick brown fox", "Съешь ещё этих мягких булок", "مرحبا بك في مدينتك الجديدة 120", "ยินดีต้อนรับสู่เมืองของคุณ", "欢迎来到您的城市", "あなたの街へようこそ", "당신의 도시에 오신 것을 환영합니다",
            "Zażółć gęślą jaźń", "Größe übermäßig ß", "À bientôt, ça va?", "Selamat datang", "Benvenuto nella città",
        ];
        // Sizes cycle through 24, 28 and 32 while the lines fill two columns, so neighbours differ
        // in size.
        for (int i = 0; i < lines.Length; i++)
            Add(Place(new Label(lines[i], new TextStyle(24 + i % 3 * 4)), new(60 + i % 2 * 500, 500 - i / 2 * 50, 480, 50)));
        Add(Place(new Label("Outlined title", new TextStyle(42, TextWeight.Black) { Colour = Colour.White, Outline = Palette.Deep, OutlineWidth = 9, Shadow = Palette.Deep }), new(1100, 400, 500, 60)));
        Add(Place(new Label("1 200", new TextStyle(30, TextWeight.Black) { Struck = true }), new(1100, 300, 500, 60)));
        Add(Place(new Label("Small text of 18 points, as small as it gets. It wraps over lines.", new TextStyle(18)), new(1100, 200, 300, 60)));
        Add(Place(new Label("Turned and scaled", new TextStyle(30)) { Rotation = 15, Scale = new(1.3f) }, new(1500, 200, 300, 60)));
    }

    /// <summary>
    /// Returns the same view with its own type, so that a sample can be made, placed and added in
    /// one expression.
    /// </summary>
    static T Place<T>(T view, Rect at) where T : View
    {
        view.At = Corner.BottomLeft;
        view.Size = at.Size;
        view.Position = at.Min;
        return view;
    }
}
