namespace Ostrevia.Game;

/// <summary>A line about a building or vehicle: an icon, a caption and a value.</summary>
public sealed record ParametersData(string Name, string Value, string IconName, Colour Color, Colour IconColor);
