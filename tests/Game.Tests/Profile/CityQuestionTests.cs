/*
 * Asks the player about a saved city at 1200 ages, from 10 minutes to 200 hours, and checks that
 * an older save does not look newer by the unit, count or time on its button.
 */
using Microsoft.Extensions.Time.Testing;

namespace Ostrevia.Game.Tests;

public sealed class CityQuestionTests
{
    /// <summary>
    /// Ordered from small to large, since the index serves as the rank in the sort.
    /// </summary>
    static readonly string[] Units = ["min", "h", "d"];

    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    public void OfTwoSavesTheOlderOneNeverLooksNewer(int hour)
    {
        using var stage = new Stage(clock: new FakeTimeProvider(new DateTime(2030, 1, 15, hour, 20, 0, DateTimeKind.Local)));
        var scene = new MainScene(stage);
        var texts = new LocalizationService2(Locale.English, null!);
        texts.SetDictionary(new() { ["text_minutes_ago"] = "{0} min ago", ["text_hour_ago"] = "{0} h ago", ["text_days_ago"] = "{0} d ago" });
        var time = new TimeService(stage);
        var question = new CityQuestion(scene, texts, time);

        var looks = Enumerable.Range(1, 1200).Select(i => LookOf(SaveOf(minutesAgo: 10 * i))).ToList();
        // The sort is stable, so saves that look alike keep their places, and only a look out of
        // order fails.
        Assert.Equal(looks.OrderBy(look => look.Unit).ThenBy(look => look.Count).ThenByDescending(look => look.Time), looks);

        SavedCopy SaveOf(int minutesAgo)
        {
            long played = time.NowUtcUnixTime - minutesAgo * ITimeService.MinuteInSeconds;
            return new("", CopyState.Whole, Profile: new(new ProfileContainerLookupTable("", time),
                [new TimeStorageV1 { SessionID = played, PauseStartTime = played }, new ProfileIdV1()]));
        }

        (int Unit, int Count, string Time) LookOf(SavedCopy copy)
        {
            question.Ask("", SaveOf(minutesAgo: 0), [copy]).Forget();
            var button = scene.GameLoader.Notice!.Buttons[0];
            scene.GameLoader.Press(button);
            // The text must have seven words, split at no-break spaces too: the third is the
            // count, the fourth the unit, the last the time.
            return button.Text.Split(' ', '\u00A0') is [_, _, var count, var unit, _, _, var at]
                ? (Array.IndexOf(Units, unit), int.Parse(count), at)
                : throw new FormatException(button.Text);
        }
    }
}
