using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>Stops taps on things that the player cannot use yet, and tells him why.</summary>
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

    /// <summary>Stops a tap on a truck stand while the player's level is too low for trucks, and tells him the level that he needs.</summary>
    public bool TellTruckLevel(KeyObject stand) => availability.TryGetPlayerLevelAccessibilityCondition(stand.Entity, out _) && RefuseBeforeTrucks();

    public bool TellComingSoon(KeyObject storage) =>
        storage.Entity.Id is CONSTRUCTION_CARGO_STORAGE_5_ID or CONSTRUCTION_CARGO_STORAGE_6_ID
        && messages.Answer(new OkPopupKeyMessage(KEY_COMING_SOON, "coming_soon"));

    /// <summary>
    /// Starts the tutorial about trucks, or names the level that it needs. False when neither happens: another answer to the tap is then tried.
    /// </summary>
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
