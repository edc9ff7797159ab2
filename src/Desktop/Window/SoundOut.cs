using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Plays the mixer's output on the sound card. Without a card the mixer still runs, but nothing is heard.</summary>
sealed unsafe class SoundOut : IDisposable
{
    const int Channels = 2;

    /// <summary>How many sample frames the card takes at once: about a hundredth of a second, so that a shot is heard when it is seen.</summary>
    const string FramesAtOnce = "512";

    const int SecondsBetweenLooks = 3;

    /// <summary>How much the volume changes with each sample when the sound is muted. A jump would be heard as a click.</summary>
    const float FadeStep = 0.0005f;

    readonly float[] block = new float[2048 * Channels];
    readonly Mixer mixer;
    readonly GCHandle self;
    readonly bool hadCard;
    SDL_AudioStream* stream;
    bool isSilent;
    float volume = 1;
    TimeSpan nextLook;

    public SoundOut(Mixer mixer)
    {
        this.mixer = mixer;
        self = GCHandle.Alloc(this);
        Begin();
        hadCard = !isSilent;
    }

    /// <summary>If true, nothing is heard, but the game's sounds and music continue.</summary>
    public bool IsMuted { get; set; }

    public void LookForLostCard(TimeSpan now)
    {
        if (!hadCard || now < nextLook) return;
        nextLook = now + TimeSpan.FromSeconds(SecondsBetweenLooks);
        if (!isSilent && HasCard()) return;
        End();
        Begin();
    }

    public void Dispose()
    {
        End();
        self.Free();
    }

    void Begin()
    {
        stream = Open();
        isSilent = stream == null;
        if (isSilent)
        {
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy");
            stream = Open();
            SDL_ResetHint(SDL_HINT_AUDIO_DRIVER);
        }
        if (stream != null) SDL_ResumeAudioStreamDevice(stream);
    }

    void End()
    {
        if (stream != null) SDL_DestroyAudioStream(stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    static bool HasCard()
    {
        using var cards = SDL_GetAudioPlaybackDevices();
        return cards is { Count: > 0 };
    }

    SDL_AudioStream* Open()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) return null;
        // Without a sound card, ALSA would fill the console with errors.
        if (SDL_GetCurrentAudioDriver() == "alsa" && !Directory.Exists("/dev/snd")) return null;
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, FramesAtOnce);
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = Channels, freq = AudioClip.SampleRate };
        return SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &Fill, GCHandle.ToIntPtr(self));
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint self, SDL_AudioStream* stream, int missing, int total)
    {
        if (GCHandle.FromIntPtr(self).Target is not SoundOut sound) return;
        for (var left = missing / sizeof(float) / Channels * Channels; left > 0;)
        {
            var part = sound.block.AsSpan(0, Math.Min(left, sound.block.Length));
            sound.mixer.Render(part);
            sound.Fade(part);
            fixed (float* first = part) SDL_PutAudioStreamData(stream, (nint)first, part.Length * sizeof(float));
            left -= part.Length;
        }
    }

    void Fade(Span<float> part)
    {
        var step = IsMuted ? -FadeStep : FadeStep;
        foreach (ref var sample in part) sample *= volume = Math.Clamp(volume + step, 0, 1);
    }
}
