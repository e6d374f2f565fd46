namespace Ostrevia.Art;

public sealed partial class Clay
{
    /// <summary>Adds a wheel that rolls to the front, with its hub on the origin.</summary>
    public Clay Wheel(double radius, double width)
    {
        var axle = Tilted(0, -90).At(0, -width / 2);
        axle.Cylinder(Paints.Rubber, radius, width, sides: 12, bevel: .05);
        if (!Far) axle.At(0, width).Cylinder(Paints.Chrome, radius * .55, .02, sides: 8, bevel: 0);
        return this;
    }
}
