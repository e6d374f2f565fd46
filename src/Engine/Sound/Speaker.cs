using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Ostrevia.Engine;

/// <summary>Makes a mixer heard. Where there is no sound device the game plays on in silence.</summary>
public sealed unsafe partial class Speaker : IDisposable
{
    // The computer has one sound output, and asks without saying whom.
    static volatile Mixer? _heard;

    readonly AudioStream _stream;

    /// <param name="mixer">of the stage that the window shows, which must be open</param>
    public Speaker(Mixer mixer)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        if (OperatingSystem.IsLinux()) SilenceComplaints();
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Info("There is no sound device: the game plays in silence.");
            return;
        }

        _heard = mixer;
        mixer.IsHeard = true;
        _stream = Raylib.LoadAudioStream(Mixer.Rate, 8 * sizeof(float), 2);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
    }

    public void Dispose()
    {
        if (!Raylib.IsAudioDeviceReady()) return;
        Raylib.UnloadAudioStream(_stream);
        Raylib.CloseAudioDevice();
        _heard?.IsHeard = false;
        _heard = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames) => _heard?.Mix(new Span<float>(buffer, (int)frames * 2));

    /// <summary>Without a device the system's library would write pages to the terminal.</summary>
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
