/*
 * Names the outcomes of GetTimePeriodType, which compares a period with the present.
 */
namespace Ostrevia.Game;

/// <summary>
/// An unset value reads as past.
/// </summary>
public enum TimePeriodType { past, future, present }
