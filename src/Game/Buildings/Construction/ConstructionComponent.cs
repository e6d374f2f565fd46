namespace Ostrevia.Game;

/// <summary>Builds a new building, and then starts its production.</summary>
public sealed class ConstructionComponent(KeyObject keyObject, BuildingServices services, IViewManager viewManager, IConstructionBuildingSystem constructions)
    : SiteComponent(keyObject, keyObject.Entity, services, viewManager)
{
    /// <summary>Raised when the building is finished and shows its own model.</summary>
    public event Action? OnCompleted;

    protected override int IdleDeltaTime => Target.Get<ConstructionRequirements>()?.Interval ?? 0;

    /// <summary>Starts the construction. Called right after the building was placed and paid for.</summary>
    public void AutoStart() => StartContract();

    public void StartContract()
    {
        if (Contract is not null) return;
        var contract = Hold();
        ShowScaffold();
        Services.Contracts.StartContract(contract);
    }

    public override IBuildingComponentData Serialize() => new ConstructionComponentData { Contract = Contract?.Serialize() };

    public override bool TryDeserialize(IBuildingComponentData data) => data is ConstructionComponentData saved && RestoreSite(saved.Contract);

    protected override void End(IContract contract, bool acceleration)
    {
        ShowTarget();
        constructions.EndConstruction(KeyObject, acceleration);
        Services.Contracts.FinishContract(contract);
        OnCompleted.CallEach();
        Services.Components.GetComponents<IGenerationComponent>(KeyObject).ForEach(production => production.AutoStart());
    }

    // Nothing in the game uses the member below.
    public bool AlreadyBuild => !Active;
}
