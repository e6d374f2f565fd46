using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Ostrevia.Engine;

/// <summary>Plays a mixer on the sound device. Without a sound device, the game goes on in silence.</summary>
public sealed unsafe partial class Speaker : IDisposable
{
    readonly GCHandle<Mixer> _mixer;
    readonly SDL_AudioStream* _stream;

    public Speaker(Mixer mixer)
    {
        _mixer = new(mixer);
        if (OperatingSystem.IsLinux()) SilenceComplaints();
        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = Mixer.Rate };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle<Mixer>.ToIntPtr(_mixer));
        if (_stream is null) Log.Info($"There is no sound device: the game plays in silence. {SDL_GetError()}");
        else SDL_ResumeAudioStreamDevice(_stream);
    }

    public void Dispose()
    {
        if (_stream is not null) SDL_DestroyAudioStream(_stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        _mixer.Dispose();
    }

    /// <summary>Called by the device, on a thread of its own, when it needs samples.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint mixer, SDL_AudioStream* stream, int missingBytes, int allBytes)
    {
        const int frameBytes = 2 * sizeof(float), mostFrames = 512;
        float* samples = stackalloc float[2 * mostFrames];
        for (int frames = (missingBytes + frameBytes - 1) / frameBytes; frames > 0; frames -= mostFrames)
        {
            int count = Math.Min(frames, mostFrames);
            GCHandle<Mixer>.FromIntPtr(mixer).Target.Mix(new(samples, 2 * count));
            SDL_PutAudioStreamData(stream, (nint)samples, count * frameBytes);
        }
    }

    /// <summary>Stops the system's library from printing many error messages to the terminal where there is no sound device.</summary>
    static void SilenceComplaints()
    {
        try
        {
            SetErrorHandler(&Ignore);
        }
        catch (Exception exception) when (exception is DllNotFoundException or EntryPointNotFoundException)
        {
        }
    }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }
}
