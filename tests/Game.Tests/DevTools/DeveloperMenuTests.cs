/*
 * Plays the developer menu as a user would, by tapping, typing and pressing keys in a running
 * game, and checks the effect on the game or on the screen. Each test opens its own game through
 * OpenMenu, which starts it in developer mode and presses F1. Row and Type then find controls by
 * the text of their labels, so a renamed command or parameter breaks these lookups. The menu, the
 * console and directly executed commands are mixed on purpose, because they must agree on values
 * and on the log.
 */
namespace Ostrevia.Game.Tests;

public class DeveloperMenuTests
{
    [Fact]
    public void EachKindOfCommandRunsWithItsControls()
    {
        // With the game in Japanese, the lookups below show that command and parameter names stay
        // untranslated, while the quest's name has to be fetched through the localization service.
        using var game = OpenMenu(Locale.Japanese);
        int bricks = game.Count("bricks");
        Type(game, "ID", $"{game.Entity("bricks").Id}");
        Type(game, "COUNT", "7");
        game.Hands.Tap(Row(game, "give").Find<TextButton>()!);
        Assert.Equal(bricks + 7, game.Count("bricks"));

        game.Hands.Tap("5");
        game.Settle();
        Assert.Equal(5, game.Get<IPlayerLevelController>().CurrentLevel);

        var before = game.Now;
        Type(game, "HOURS", "1.5");
        game.Hands.PressKey(Key.Enter);
        // One and a half hours are 90 minutes. The spare minute leaves room for the time that
        // passes while the controls are used.
        Assert.InRange((game.Now - before).TotalMinutes, 90, 91);

        game.Hands.Tap("quests");
        var quest = game.Get<IQuestSystem>().GetAllActiveQuest().First();
        string name = $"{quest.Entity.Id} {quest.Entity.LocalizeName(game.Get<ILocalizationService>())}";
        Assert.True(game.Hands.Sees(name));
        game.Hands.Tap("✓");
        Assert.True(game.Hands.Sees($"{name} is complete."));

        game.Hands.Tap("menu");
        Assert.False(game.Hands.Sees("quests"));
    }

    [Fact]
    public void ASliderFollowsItsCommandAndTheOtherWayRound()
    {
        using var game = OpenMenu();
        var camera = game.Get<ICameraSystem>().Camera;
        game.Hands.Tap("Camera");
        var row = Row(game, "zoom");
        game.Hands.Drag(row.Find<Slider>()!, new(100, 0));
        game.Hands.Wait(0.1f);
        Assert.Equal(row.Find<Slider>()!.Value, camera.Distance, 0.01f);

        var field = row.Find<InputField>()!;
        game.Hands.Tap(field);
        // Selecting the whole text first makes the typed 120 replace the old number instead of
        // being added to it. The camera must not react before Enter.
        game.Hands.PressKey(Key.A, Key.LeftControl);
        game.Hands.Type("120");
        Assert.NotEqual(120, camera.Distance);
        game.Hands.PressKey(Key.Enter);
        game.Hands.Wait(0.1f);
        Assert.Equal((120, 120, "120.000"), (camera.Distance, row.Find<Slider>()!.Value, field.Text));

        // Both values lie beyond the limit and end at 230. The second one comes when the camera is
        // already there, so the field must show the limit even though the distance does not
        // change.
        foreach (string tooFar in (string[])["1000", "2000"])
        {
            game.Get<DeveloperCommands>().Execute("zoom", [tooFar]);
            game.Hands.Wait(0.1f);
        }

        Assert.Equal((230, "230.000"), (camera.Distance, field.Text));
    }

    [Fact]
    public void TheMenuAndTheConsoleTakeTurnsAndShareTheirLog()
    {
        using var game = OpenMenu();
        // The last line of the help is used because the log shows its end, where this line is
        // still in view.
        string answer = game.Get<DeveloperCommands>().ListAll().Split('\n')[^1];
        game.Hands.Tap("help");
        game.Hands.PressKey(Key.Backquote);
        Assert.False(game.Hands.Sees("Close"));
        Assert.True(game.Hands.Sees(answer));

        game.Hands.Type("menu");
        game.Hands.PressKey(Key.Enter);
        Assert.True(game.Hands.Sees("Close"));
        game.Hands.Tap("-");
        Assert.False(game.Hands.Sees(answer));
        game.Hands.Tap("+");
        Assert.True(game.Hands.Sees(answer));

        game.Hands.PressKey(Key.Escape);
        Assert.False(game.Hands.Sees("Close"));
        // The first Escape only closes the menu. The second reaches the game, which answers with a
        // window of its own.
        game.Hands.PressKey(Key.Escape);
        game.Settle();
        Assert.NotNull(game.TopWindow);
    }

    [Fact]
    public void TheLogKeepsEveryLineAndEndsWithTheLatest()
    {
        using var game = OpenMenu();
        var log = game.Get<RootCanvas>().Find<LogWindow>()!;
        log.Print(string.Join('\n', Enumerable.Range(1, 1000).Select(i => $"line {i}")));
        game.Wait(0.1f);
        Assert.True(game.Hands.Sees("line 1000"));
        Assert.False(game.Hands.Sees("line 1"));
        // The default offset is the top of the log, so this shows that the early lines were kept
        // and had only scrolled away.
        log.Find<ScrollView>()!.Offset = default;
        Assert.True(game.Hands.Sees("line 1"));
    }

    static PlayedGame OpenMenu(Locale? language = null)
    {
        var game = PlayedGame.Start(new() { IsDeveloper = true, Language = language });
        game.Hands.PressKey(Key.F1);
        return game;
    }

    /// <summary>Finds the controls of a command.</summary>
    static Row Row(PlayedGame game, string id)
    {
        var rows = new List<Row>();
        game.Get<RootCanvas>().Find<MobileDeveloperConsole>()!.FindAll(rows);
        // A row belongs to a command when its first child is a label with exactly that text. If
        // several match, the last one counts, and if none does, Last throws.
        return rows.Last(row => row.Children is [Label { Text: var text }, ..] && text == id);
    }

    static void Type(PlayedGame game, string field, string text)
    {
        var labels = new List<Label>();
        game.Get<RootCanvas>().Find<MobileDeveloperConsole>()!.FindAll(labels);
        var label = labels.First(label => label.Text == field);
        // The input field is expected directly after its label under the same parent. Another
        // order of controls would make the cast or the index fail. The text is only typed, so the
        // caller still has to run the command.
        game.Hands.Tap((InputField)label.Parent!.Children[label.SiblingIndex + 1]);
        game.Hands.Type(text);
    }
}
