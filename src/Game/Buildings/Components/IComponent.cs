namespace Ostrevia.Game;

/// <summary>One thing that a building does. Components are looked up by their class, or by the interfaces in this file.</summary>
public interface IComponent
{
    /// <summary>True while the component does its work.</summary>
    bool Active { get; }
}

/// <summary>A component that produces.</summary>
public interface IGenerationComponent
{
    /// <summary>An upgrade begins. The player loses neither finished goods nor inputs.</summary>
    void CancelContract();

    /// <summary>Starts the next production run, if the component can.</summary>
    void AutoStart();
}

public interface IDeactivatedComponent : IComponent
{
    /// <summary>The building leaves the map: the component drops its subscriptions.</summary>
    void Deactivate();
}

/// <summary>A component that stands still while no road leads to its building.</summary>
public interface IDependentOnRoadsComponent : IComponent
{
    void Freeze();
    void UnFreeze();
}

/// <summary>A component that keeps goods of the player inside its building.</summary>
public interface IGoodsComponent : IComponent
{
    /// <summary>What the player can claim now.</summary>
    IEnumerable<Entity> FinishedGoods { get; }

    /// <summary>The building is about to be sold or stored: finished goods are paid out, and the inputs of unfinished work are given back.</summary>
    void HandOver();
}

/// <summary>A component whose state is saved with its building.</summary>
public interface ISavedComponent : IComponent
{
    IBuildingComponentData Serialize();

    /// <summary>False when the data is that of another component.</summary>
    bool TryDeserialize(IBuildingComponentData data);
}
