namespace Ostrevia.Game;

/// <summary>One thing that a building does. Components are found by their class, or by the interfaces in this file.</summary>
public interface IComponent
{
    /// <summary>Whether the component does its work.</summary>
    bool Active { get; }
}

/// <summary>A component that produces something.</summary>
public interface IGenerationComponent
{
    /// <summary>
    /// Called when an upgrade begins. The player loses neither finished goods nor inputs. Only the present training in a school is lost.
    /// </summary>
    void CancelContract();

    /// <summary>Starts the next production run, if the component can.</summary>
    void AutoStart();
}

public interface IDeactivatedComponent : IComponent
{
    /// <summary>Called when the building leaves the map, and when its next level replaces it.</summary>
    void Deactivate();
}

/// <summary>
/// A component that does not work while it is frozen. If its building needs a road, the component is frozen while no road leads there.
/// </summary>
public interface IDependentOnRoadsComponent : IComponent
{
    void Freeze();
    void UnFreeze();
}

/// <summary>A component that keeps goods of the player in its building.</summary>
public interface IGoodsComponent : IComponent
{
    /// <summary>The goods that the player can claim now.</summary>
    IEnumerable<Entity> FinishedGoods { get; }

    /// <summary>
    /// Called before the building leaves the map, also when a festival removes it. The player gets the finished goods, and gets back the inputs
    /// of unfinished work.
    /// </summary>
    void HandOver();
}

/// <summary>A component whose state is saved with its building.</summary>
public interface ISavedComponent : IComponent
{
    IBuildingComponentData Serialize();

    /// <summary>Restores the saved state. False when the state belongs to another component.</summary>
    bool TryDeserialize(IBuildingComponentData data);
}
