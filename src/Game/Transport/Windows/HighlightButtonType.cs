namespace Ostrevia.Game;

/// <summary>The button of hangar or garage that an arrow is to point at.</summary>
public enum HighlightButtonType { SpeedUp = 1, Complete, Upgrade }
