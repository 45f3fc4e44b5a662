using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The system's sound device: takes stereo samples and plays them in its own time.</summary>
internal static unsafe partial class SoundDevice
{
    [SurvivesReset] private static SDL_AudioStream* stream;

    /// <summary>Stereo samples that have been put and not played yet.</summary>
    public static int Waiting => SDL_GetAudioStreamQueued(stream) / (2 * sizeof(float));

    public static bool Open(int frequency)
    {
        QuietLibrary();
        // With the usual 1024, sound servers of Linux leave many short gaps while all processors are busy.
        if (OperatingSystem.IsLinux()) SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2048"u8);
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = frequency };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, null, 0);
        if (stream == null)
        {
            Log.Warning($"There is no sound device ({SDL_GetError()}): the game is silent until there is one.");
            // The library stays open, because it tells when one is plugged in. It begins with those that it has just tried.
            SDL_PumpEvents();
            SDL_FlushEvent((uint)SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED);
            return false;
        }
        SDL_ResumeAudioStreamDevice(stream);
        return true;
    }

    public static void Put(ReadOnlySpan<float> samples)
    {
        fixed (float* first = samples) SDL_PutAudioStreamData(stream, (nint)first, samples.Length * sizeof(float));
    }

    public static void Close()
    {
        SDL_DestroyAudioStream(stream);
        stream = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    // The sound library of Linux writes lines of its own about everything that it tries. What matters comes back as an error.
    private static void QuietLibrary()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            HandleErrors(&Ignore);
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            // Without that library there are no lines to suppress.
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }

    [DllImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static extern int HandleErrors(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);
}
