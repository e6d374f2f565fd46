using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Moves the camera to a place.</summary>
public sealed record FocusTargetMessage(Vector3 Position);

/// <summary>Shows a building or a vehicle: the camera follows it, the ground below it is marked, and an arrow points at it.</summary>
/// <param name="ArrowType"><see cref="ArrowType.None"/> shows no arrow</param>
public sealed record ShowKeyObjectMessage(KeyObject KeyObject, ArrowType ArrowType = ArrowType.Down);

/// <summary>Lets the camera follow a vehicle, without a mark and an arrow.</summary>
public sealed record FollowMessage(KeyObject Vehicle);

/// <summary>Moves the camera to a place, and lets an arrow point at it. If an effect is named, the effect is played there.</summary>
public sealed record ShowPositionMessage(Vector3 Position, string EffectName = "");
