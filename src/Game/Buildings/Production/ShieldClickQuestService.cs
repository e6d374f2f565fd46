/*
 * Passes a building from the caller of RaiseEvent straight to the handlers subscribed at that
 * moment; no call is stored, so later subscribers miss it.
 */
namespace Ostrevia.Game;

/// <summary>Tells quests that the player has collected the production of a building.</summary>
public interface IShieldClickQuestService
{
    event Action<KeyObject> OnShieldOfBuildingClick;

    void RaiseEvent(KeyObject keyObject);
}

public sealed class ShieldClickQuestService : IShieldClickQuestService
{
    /// <summary>
    /// Handlers are held per instance, so the raiser and the subscribers must share one.
    /// </summary>
    public event Action<KeyObject>? OnShieldOfBuildingClick;

    public void RaiseEvent(KeyObject keyObject) => OnShieldOfBuildingClick.CallEach(keyObject);
}

public static class ShieldClickQuestServiceRegister
{
    public static void AddShieldClickQuestService(this ServicesSystem services) => services.Add<IShieldClickQuestService, ShieldClickQuestService>();
}
