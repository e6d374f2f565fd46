/*
 * Measures the game's sound files and checks how written music is turned into notes. The sound
 * tests read a file through Open, which makes a Wave of samples from -1 to just below 1, and then
 * judge loudness, peaks, the seam of a loop or the silence at the ends. The score tests need no
 * file: the constructor of Score parses the text, and a mistake leaves it as a ScoreException with
 * a line and a reason.
 */
using Ostrevia.Engine;

namespace Ostrevia.ContentBuilder.Tests;

public class SoundTests
{
    /// <summary>The sounds of the game by kind. Sounds of one kind must be equally loud.</summary>
    [Theory]
    [InlineData(-28, "btn_click")]
    [InlineData(-24, "airplane_idle", "AmbianceLondon")]
    [InlineData(-20, "building_stand", "Ambient_Emotional")]
    [InlineData(-19, "flight_start", "truck_sent", "transport_complete", "commerce_click", "resiedential", "flights_and_orders")]
    [InlineData(-17, "chest_open", "collection_collect")]
    [InlineData(-14, "levelup")]
    public void EverySoundIsAsLoudAsItsKindAndNeverCutOff(double loudness, params string[] names)
    {
        Assert.All(names, name =>
        {
            var sound = Open(name);
            Assert.Equal(loudness, Loudness.Of(sound), 0.3);
            Assert.InRange(sound.Channels.Max(channel => channel.Max(Math.Abs)), 0, 0.71f); // -3 dB
        });
    }

    [Theory]
    [InlineData("airplane_idle")]
    [InlineData("AmbianceLondon")]
    public void LoopsHaveNoSeam(string name) => Assert.All(Open(name).Channels, channel =>
    {
        // The bends at every seventh inner sample, in rising order, show what is usual in this
        // sound. The first and the last index are left out because their bends reach across the
        // seam.
        double[] usual = [.. Enumerable.Range(1, channel.Length - 2).Where(i => i % 7 == 0).Select(Bend).Order()];
        Assert.True(Math.Max(Bend(0), Bend(channel.Length - 1)) < usual[(int)(usual.Length * 0.995)]);

        // This second difference is zero on a straight line and large at a jump or a kink. The
        // modulo joins the end to the start, as a loop does.
        double Bend(int i) => Math.Abs(channel[(i + 1) % channel.Length] - 2 * channel[i] + channel[(i + channel.Length - 1) % channel.Length]);
    });

    [Theory]
    [InlineData("btn_click")]
    [InlineData("building_stand")]
    [InlineData("levelup")]
    [InlineData("Ambient_Emotional")]
    public void OthersBeginAndEndInSilence(string name) => Assert.All(Open(name).Channels, channel =>
    {
        Assert.InRange(Math.Abs(channel[0]), 0, 0.01f);
        Assert.InRange(channel.TakeLast(20).Max(Math.Abs), 0, 0.0001f);
    });

    [Fact]
    public void AScoreIsPlayedAsItIsWritten()
    {
        var score = new Score("""
            tempo 120
            part melody felt octave 1
            part pad strings tie 8
            pattern twice 1:1 b
            section first // a remark
            chords D | G
            melody p A4:1.5 D5:.5 -:1 F#4+A4! | <f @twice
            pad 1:c
            pad 1
            """);
        var melody = score.Notes.Where(note => note.Part.Name == "melody").ToArray();
        // At tempo 120 a beat lasts 0.5 s, so D5 starts after 1.5 beats at 0.75 s, and the two
        // joined notes start together at 1.5 s. The pattern of two notes then runs twice to fill
        // the second bar from 2 s on.
        Assert.Equal([0, 0.75, 1.5, 1.5, 2, 2.5, 3, 3.5], melody.Select(note => note.Start));
        // Octave 1 lifts each note by 12 half tones, so A4 becomes 69 + 12 = 81.
        Assert.Equal([81, 86, 78, 81], melody.Take(4).Select(note => note.Pitch));
        Assert.Equal(0.75, melody[0].Seconds, 6);
        Assert.Equal([0.38, 0.53, 0.78], [melody[0].Strength, melody[1].Strength, melody[^1].Strength], (a, b) => Math.Abs(a - b) < 0.01);
        Assert.Equal(4, score.End, 6);

        var pad = score.Notes.Where(note => note.Part.Name == "pad").ToArray();
        Assert.Equal(4, pad.Sum(note => note.Seconds), 6);
    }

    [Theory]
    [InlineData("part a felt\nsection s\nb A4:1", 3, "there is no part named b")]
    [InlineData("part a felt\nsection s\na A4:3 | A4:4", 3, "the bar line comes at beat 4")]
    [InlineData("part a felt\nsection s\nchords H", 3, "there is no chord H")]
    [InlineData("part a felt\nsection s\na H4:4", 3, "there is no note H4")]
    [InlineData("part a felt\nsection s\nchords D\na @none", 4, "there is no pattern named none")]
    [InlineData("tempo", 1, "every setting is a name and a number")]
    [InlineData("part a felt\nplay more", 0, "there is no section named more")]
    public void AMistakeIsToldWithItsLine(string text, int line, string reason)
    {
        var wrong = Assert.Throws<ScoreException>(() => new Score(text));
        Assert.Equal((line, reason), (wrong.Line, wrong.Message));
    }

    static Wave Open(string name)
    {
        const int head = 44;
        byte[] bytes = File.ReadAllBytes(Assets.Sound($"Audio/{name}")!);
        // The last four bytes of the header hold the size of the data: 400 bytes in stereo are 400
        // / 2 / 2 = 100 frames. This holds only for 16-bit samples behind a header of exactly 44
        // bytes.
        int channels = bytes[22], frames = BitConverter.ToInt32(bytes, head - 4) / 2 / channels;
        var sound = new Wave(frames);
        // In a mono file side % 1 is 0, so each channel of the Wave gets the same samples.
        for (int i = 0; i < frames; i++)
            foreach (var (side, channel) in sound.Channels.Index())
                channel[i] = BitConverter.ToInt16(bytes, head + 2 * (i * channels + side % channels)) / 32768f;
        return sound;
    }
}
