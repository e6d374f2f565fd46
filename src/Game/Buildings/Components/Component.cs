namespace Ostrevia.Game;

/// <summary>A part of what a building does.</summary>
public interface IComponent
{
    bool Active { get; }
}

public interface IGenerationComponent
{
    void AutoStart();
}

/// <summary>A part whose state is saved with its building.</summary>
public interface ISavedComponent : IComponent
{
    IBuildingComponentData Serialize();

    /// <summary>False when the state is that of another part.</summary>
    bool TryDeserialize(IBuildingComponentData data);
}
