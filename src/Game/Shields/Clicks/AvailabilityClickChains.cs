using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>The chains that stop a tap on what the player cannot use yet, and say why.</summary>
public sealed class AvailabilityClickChains(
    IMessageService messages,
    ILocalizationService texts,
    IBuildingsAvailabilityService availability,
    IParkingSystem stands,
    IPlayerData player,
    ITutorialTriggerService tutorials,
    GameState state,
    ProfileIdV1 profile)
{
    public bool TellNeededLevel(KeyObject building) =>
        availability.TryGetPlayerLevelAccessibilityCondition(building.Entity, out var condition)
        && !availability.CheckCondition(building.Entity, condition)
        && TellLevel(condition.ValueIntFirst);

    public bool TellNeededLevelOfStand(KeyObject vehicle) => stands.FindParkingWithTransport(vehicle) is { } stand && TellNeededLevel(stand.KeyObject);

    /// <summary>A stand that is still to be bought names the level at which trucks begin, not its own.</summary>
    public bool TellTruckLevel(KeyObject stand) => availability.TryGetPlayerLevelAccessibilityCondition(stand.Entity, out _) && RefuseBeforeTrucks();

    public bool TellComingSoon(KeyObject storage) =>
        storage.Entity.Id is CONSTRUCTION_CARGO_STORAGE_5_ID or CONSTRUCTION_CARGO_STORAGE_6_ID
        && messages.Answer(new OkPopupKeyMessage("text_coming_soon", "coming_soon"));

    /// <summary>Takes the tap only if it has started the tutorial, or has named the level for that.</summary>
    public bool StartTruckTutorial(KeyObject tapped)
    {
        if (profile.TruckTutorialFinished || state.CurrentTutorial is TutorialType.Truck) return false;
        if (RefuseBeforeTrucks()) return true;
        tutorials.TruckTutorialTrigger();
        return state.CurrentTutorial is TutorialType.Truck;
    }

    bool TellLevel(int level)
    {
        messages.TellNeededLevel(texts, level);
        return true;
    }

    bool RefuseBeforeTrucks() => player.CurrentLevel < TRUCK_APPROPRITE_LEVEL && TellLevel(TRUCK_APPROPRITE_LEVEL);
}
