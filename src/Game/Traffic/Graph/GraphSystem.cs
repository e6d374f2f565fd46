namespace Ostrevia.Game;

/// <summary>Knows the ways of all cars.</summary>
public interface IGraphSystem
{
    /// <summary>Puts the ways along these roads in place of those that it had before.</summary>
    void RefreshCityGraph(IRoadsService roads);
}
