using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Moves the camera to a place.</summary>
public sealed record FocusTargetMessage(Vector3 Position);

/// <summary>Shows one object of the map: the camera follows the object, and a marker appears on it.</summary>
public sealed record ShowKeyObjectMessage(KeyObject KeyObject, ArrowType ArrowType = ArrowType.None);

/// <summary>Moves the camera to a place, and lets an arrow point at it. If an effect is named, the effect is played there.</summary>
public sealed record ShowPositionMessage(Vector3 Position, string EffectName = "");
