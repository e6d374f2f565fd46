namespace Ostrevia.Game;

public interface IMusicPlayer;

/// <summary>
/// Plays the pieces of music one after the other, again and again. The pieces are shuffled at each start of the game. At present there is only
/// one piece.
/// </summary>
public sealed class MusicPlayer : IMusicPlayer
{
    const float FadeTime = 2;

    readonly Stage _stage;
    readonly string[] _songs;
    SoundSource _source;
    int _current;

    public MusicPlayer(Stage stage, params string[] songs)
    {
        _stage = stage;
        _songs = songs;
        stage.Random.Shuffle(songs);
        _source = Play(songs[0]);
        stage.Update.Add(_ => PlayNext());
    }

    void PlayNext()
    {
        if (!_source.HasEnded) return;
        _source.Destroy();
        _current = (_current + 1) % _songs.Length;
        _source = Play(_songs[_current]);
    }

    SoundSource Play(string song)
    {
        var source = _stage.Root.Add(new SoundSource(song) { Name = $"MusicPlayer:{song}", Group = SoundGroup.Music, Volume = 0 });
        source.Fade(1, FadeTime);
        return source;
    }
}

public static class SoundSourceExtensions
{
    public static Motion Fade(this SoundSource source, float volume, float duration) =>
        source.Stage!.Tweens.To(() => source.Volume, value => source.Volume = value, volume, duration).On(source);
}

public static class MusicPlayerInstaller
{
    public static void AddMusicPlayer(this ServicesSystem services) => services.Add<IMusicPlayer>(
        new MusicPlayer(services.Get<Stage>(), "Audio/Ambient_Emotional"));
}
