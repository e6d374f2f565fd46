/*
 * Builds debug commands whose handlers call the game's own services. A handler returns a text to
 * report at once, or null when it has nothing to say. The two sign-in commands only schedule a
 * network request, and its outcome reaches the log window later through the callbacks handed over
 * with it.
 */
namespace Ostrevia.Game;

/// <summary>Commands that each try out one part of the game.</summary>
public sealed class TrialCommands(
    IDebugControl control,
    LogWindow log,
    IMapObjectSystem map,
    ICameraSystem camera,
    GameAnimationService animations,
    INetworkSystem network,
    SettingsStore settings,
    ITimeService time,
    INotificationsSettingsService notifications,
    PushNotificationScheduler reminders,
    Stage stage)
{
    /// <summary>
    /// Each read builds the commands anew.
    /// </summary>
    public IEnumerable<IDebugCommand> All =>
    [
        new DebugStringIntActionCommand(
            "scene", "plays a building's short scene; the first is 1", "ID NUMBER", PlayScene, "ID", "NUMBER", CategoryType.Camera),
        new DebugActionCommand("signin", "posts the code of this account to the sign-in server", "", SignIn, CategoryType.Developer),
        new DebugActionCommand("signin-header", "posts the code of this account in a header, with JSON as the form", "", LocalLogin, CategoryType.Developer),
        new DebugActionCommand("reminder", "minimises the game and shows the next reminder at once", "", Remind, CategoryType.Developer),
    ];

    /// <summary>
    /// The player counts scenes from 1 and the animations count from 0, so NUMBER 1 asks for scene
    /// 0.
    /// </summary>
    string? PlayScene(int id, int number)
    {
        // The search itself starts the scene: TryPlay runs on one match after another and stops at
        // the first that accepts.
        var building = map.FindByEntityId(id).FirstOrDefault(building => animations.TryPlay(building, number - 1));
        if (building?.MapObject is not { } place) return $"No building with the id {id} can play a scene {number} now.";
        control.Close();
        camera.Focus(place.Transform.Position);
        return null;
    }

    /// <summary>
    /// Signs in with the code of this account. With the code of another account, the local server would begin anew, and forget the player's
    /// friends and letters. The answer is not shown, because it repeats the code.
    /// </summary>
    string SignIn()
    {
        // A missing token and an empty one both count as no token.
        var handler = new NetResultHandler(
            answer => log.Print(answer.GetString("token") is { Length: > 0 } ? "Success: a token was received." : "The answer has no token."),
            _ => log.Print("The sign-in has failed."));
        network.Schedule(new CmdAuthGoogle(handler, settings.GetText(ProfileServiceInstaller.PLAYER_PREFS_GUID_KEY), time.NowUtcUnixTime), WorkerType.Token);
        return "The sign-in of a platform is not available on a desktop. The game's own server is asked.";
    }

    string? LocalLogin()
    {
        network.Schedule(new CmdLocalLogin(log.Print, settings.GetText(ProfileServiceInstaller.PLAYER_PREFS_GUID_KEY)), WorkerType.Token);
        return null;
    }

    /// <summary>
    /// The setting is checked first, so a refusal leaves the window open. Hurry comes before
    /// minimising, because the reminder must be due by then. Without a desktop, only Hurry runs.
    /// </summary>
    string Remind()
    {
        if (!notifications.IsNotificationsEnabled) return "Notifications are switched off in the settings.";
        reminders.Hurry();
        stage.Desktop?.Minimise();
        return "The reminder comes as soon as the game is minimised.";
    }
}
