namespace Ostrevia.Game;

/// <summary>
/// The lessons that a developer can start from the console. Some lessons need preparation, such as items that the player must have. This class
/// does that first.
/// </summary>
public sealed class LessonsOnRequest(
    TutorialScripts scripts, IEventsService events, ICollectionsService collections, IInventoryService inventory, IDb db, IMessageService messages, Stage stage)
{
    /// <summary>The lessons that can be started. The first lesson of the game is not among them, since it needs a new city.</summary>
    public Dictionary<string, Func<TutorialStart, BaseTutorial>> All => new()
    {
        ["boosts"] = scripts.Buffs,
        ["career"] = scripts.Roadmap,
        ["trucks"] = scripts.Truck,
        ["recycling"] = scripts.PlasticEvent,
        ["mastery"] = _ => MasteryLesson(),
        ["collections"] = _ => CollectionsLesson(),
        ["idle"] = scripts.Idle,
        ["land"] = scripts.Expansions,
        ["flights"] = FlightsLesson,
    };

    public IGameEvent? RecyclingFestival => events.ActiveEvents.Find(running => running.IsPlasticEvent());

    /// <summary>Prepares the lesson about stars. It shows the window of the first star, whether the player has earned it or not.</summary>
    BaseTutorial MasteryLesson()
    {
        var star = new MasteringStarWindowMessage(db.GetEntitiesById(FirstTutorialV7.FLIGHT_ID)!, GameConst.FLIGHTS_BATTLE_PASS, MasteringLevel: 1);
        return scripts.Mastering(new() { DelayedWindowCall = () => messages.SendMessage(star) });
    }

    /// <summary>
    /// Prepares the lesson about collections. The player gets all items of the first collection, since the lesson would otherwise wait for
    /// them.
    /// </summary>
    BaseTutorial CollectionsLesson()
    {
        var collection = collections.Collections[0];
        foreach (var item in collection.RequireItems)
            inventory.AddItem(item.GameItem, Math.Max(0, item.Count - inventory.GetItemCount(item.GameItem)), new DebugFlowContext());
        return scripts.Collections(collection);
    }

    /// <summary>
    /// Prepares the lesson about flights, which takes place in the list of flights. The list is opened after the lesson has begun, since
    /// opening it could otherwise start the lesson a second time.
    /// </summary>
    BaseTutorial FlightsLesson(TutorialStart start)
    {
        stage.Tweens.Call(0, () => messages.SendMessage(new OpenSelectFlightWindowMessage()));
        return scripts.Contract(start);
    }
}
