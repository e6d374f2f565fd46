namespace Ostrevia.Game;

/// <summary>A button of the hangar or the garage at which an arrow can point.</summary>
public enum HighlightButtonType { SpeedUp = 1, Complete, Upgrade }
