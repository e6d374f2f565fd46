namespace Ostrevia.Game;

/// <summary>Nothing in the game uses this class at present.</summary>
public static class VisitMechanics
{
    /// <summary>
    /// What the player can tap in a friend's city. The taps that friends leave in the player's own city have the type <see cref="Game.ClickType"/>.
    /// </summary>
    public enum ClickType { Transport, Car, Train }
}

/// <summary>Nothing in the game uses this class at present.</summary>
public static class ClickTypeExtensions
{
    const int Limit = 15;

    /// <summary>Returns how many taps of a type a visit allows. The number is the same for all types.</summary>
    public static int GetLimit(this VisitMechanics.ClickType clickType) => Limit;

    /// <summary>Returns how many taps of a type a visit has used up. Always 0, since taps are not counted by their types.</summary>
    public static int GetClicks(this VisitMechanics.ClickType clickType, VisitData visit) => 0;
}
