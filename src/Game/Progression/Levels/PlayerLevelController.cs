namespace Ostrevia.Game;

public static class RegisterPlayerLevelController
{
    /// <summary>A stand-in: the player stays at level 1.</summary>
    public static void AddPlayerLevelController(this ServicesSystem services) =>
        services.Get<GameConditionsService>().SetChecker(GameConditionType.PlayerLevel, ConditionCheckers.PlayerLevel(() => 1));
}
