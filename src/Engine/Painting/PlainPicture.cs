/*
 * Paints by clearing the canvas to one colour, whatever the area; the painter stretches White over
 * plain rectangles.
 */
using System.Numerics;
using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>A picture of one plain colour.</summary>
sealed class PlainPicture(SKColor colour) : Picture
{
    public static readonly PlainPicture White = new(SKColors.White);

    public override Vector2 Size => Vector2.One;

    internal override void Paint(SKCanvas canvas, SKRect area) => canvas.Clear(colour);
}
