namespace Engine;

public record struct VoiceSettings()
{
    public float Volume = 1;

    /// <summary>-1 is left, 1 is right.</summary>
    public float Pan = 0;

    /// <summary>The speed of the clip, which also changes its pitch. From -3 to 3; below 0 the clip plays backwards.</summary>
    public float Pitch = 1;

    public bool Loop = false;

    /// <summary>Lower numbers are more important.</summary>
    public int Priority = 128;

    /// <summary>The group in which the sound plays. Null means <see cref="Mixer.Output"/>.</summary>
    public MixerGroup? Group = null;
}

/// <summary>Identifies a started sound. When the sound is over, calls with its id do nothing.</summary>
public readonly record struct VoiceId(int Index, int Play);

/// <summary>
/// Mixes all sounds of the game. Each sound plays in a group, and each group passes its sound on to its parent group.
/// The sound card calls <see cref="Render"/> on its own thread.
/// </summary>
public sealed class Mixer
{
    public const int VoiceCount = 64;

    /// <summary>The cutoff, in Hz, at which a low-pass filter muffles nothing.</summary>
    public const float OpenCutoff = 22000;

    /// <summary>The level, in dB, at which a group is silent.</summary>
    public const float SilentLevel = -80;

    internal const int FramesAtOnce = 512;

    static readonly PerProcess<Mixer> current = new();

    readonly Lock gate = new();
    readonly Voice[] voices = new Voice[VoiceCount];
    readonly List<MixerGroup> groups = [];
    readonly Dictionary<string, MixerNumber> numbers = [];
    int plays;

    public Mixer() => Output = AddGroup("Master");

    public static Mixer Current => current.Value;

    /// <summary>Whether <see cref="Render"/> has been called. Until then, the game is silent.</summary>
    public bool IsHeard { get; private set; }

    /// <summary>Reports the clip and the volume of each <see cref="Play"/>.</summary>
    public event Action<AudioClip, float>? Began;

    /// <summary>The group that collects the sounds of all other groups for the sound card.</summary>
    public MixerGroup Output { get; }

    /// <param name="lowPasses">a name for each low-pass filter of the group; with this name, <see cref="Set"/> changes the cutoff in Hz</param>
    /// <param name="level">a name for the volume of the group; with this name, <see cref="Set"/> changes the volume in dB</param>
    public MixerGroup AddGroup(string name, MixerGroup? parent = null, string[]? lowPasses = null, string? level = null)
    {
        lock (gate)
        {
            var group = new MixerGroup(name, parent ?? (groups.Count > 0 ? Output : null),
                [.. (lowPasses ?? []).Select(cutoff => new LowPass(Expose(cutoff, 10, OpenCutoff, OpenCutoff)))],
                level is null ? null : Expose(level, SilentLevel, 20, 0));
            groups.Add(group);
            return group;
        }
    }

    public float Get(string number) => NumberOf(number).Value;

    public void Set(string number, float value) => NumberOf(number).Value = value;

    internal MixerNumber NumberOf(string name) => numbers.TryGetValue(name, out var number) ? number
        : throw new ArgumentException($"The mixer has no cutoff or volume with the name {name}.");

    public static float GainOf(float decibels) => decibels <= SilentLevel ? 0 : MathF.Pow(10, decibels / 20);

    /// <summary>Plays a clip after a delay in seconds. If all voices are taken, the clip replaces a less important sound, or is not played.</summary>
    public VoiceId Play(AudioClip clip, in VoiceSettings settings, float delay = 0)
    {
        if (IsHeard) clip.MakeInBackground();
        Began?.Invoke(clip, settings.Volume);
        lock (gate)
        {
            var index = FreeVoice(settings.Priority);
            if (index < 0) return default;
            var backwards = settings.Pitch < 0;
            voices[index] = new()
            {
                Clip = clip,
                Settings = settings,
                Play = ++plays,
                Delay = (int)(MathF.Max(0, delay) * AudioClip.SampleRate),
                Position = backwards ? clip.Frames - 1 : clip.StoppedAt,
                // The sound starts at full volume, because a fade would weaken the first beat.
                LeftGain = LeftGainOf(settings),
                RightGain = RightGainOf(settings),
            };
            return new(index, plays);
        }
    }

    public void Change(VoiceId id, in VoiceSettings settings)
    {
        lock (gate)
            if (Plays(id)) voices[id.Index].Settings = settings;
    }

    /// <summary>Delays a sound until another sound, the leader, reaches the given second. From then on, both play in step.</summary>
    public void Join(VoiceId id, VoiceId leader, float second)
    {
        lock (gate)
        {
            if (!Plays(id) || !Plays(leader)) return;
            var at = (int)(second * AudioClip.SampleRate);
            ref var voice = ref voices[id.Index];
            (voice.Delay, voice.Position) = (Math.Max(0, at - (int)voices[leader.Index].Position), at % voice.Clip!.Frames);
        }
    }

    public void Stop(VoiceId id)
    {
        lock (gate)
            if (Plays(id)) voices[id.Index].End();
    }

    public bool IsPlaying(VoiceId id)
    {
        lock (gate) return Plays(id);
    }

    public float PositionOf(VoiceId id)
    {
        lock (gate) return Plays(id) ? (float)voices[id.Index].Position / AudioClip.SampleRate : 0;
    }

    public int TakenVoices
    {
        get
        {
            lock (gate) return voices.Count(voice => voice.Clip is not null);
        }
    }

    /// <summary>Fills the span with the next part of the mixed sound. Left and right samples alternate.</summary>
    public void Render(Span<float> stereo)
    {
        IsHeard = true;
        lock (gate)
            while (stereo.Length >= 2)
            {
                var part = stereo[..Math.Min(stereo.Length & ~1, FramesAtOnce * 2)];
                RenderPart(part);
                stereo = stereo[part.Length..];
            }
        stereo.Clear();
    }

    /// <summary>Moves all sounds forward by the given time. Without a sound card, the game calls this instead of <see cref="Render"/>.</summary>
    public void Skip(float seconds)
    {
        lock (gate)
            for (int i = 0; i < VoiceCount; i++)
                if (voices[i].Clip is not null) voices[i].Skip((int)(seconds * AudioClip.SampleRate));
    }

    void RenderPart(Span<float> stereo)
    {
        var frames = stereo.Length / 2;
        for (int i = 0; i < VoiceCount; i++)
            if (voices[i].Clip is not null) voices[i].MixInto((voices[i].Settings.Group ?? Output).Sound, frames);

        // The list has parents before their children, but the children must pass on their sound first.
        for (int i = groups.Count - 1; i >= 0; i--) groups[i].PassOn(frames);
        for (int i = 0; i < stereo.Length; i++) stereo[i] = ClipSoftly(Output.Sound[i]);
        Output.Sound.AsSpan(0, stereo.Length).Clear();
    }

    static float ClipSoftly(float sample)
    {
        const float knee = 0.7f;
        var size = MathF.Abs(sample);
        return size <= knee ? sample : MathF.CopySign(knee + (1 - knee) * MathF.Tanh((size - knee) / (1 - knee)), sample);
    }

    int FreeVoice(int priority)
    {
        var worst = -1;
        for (int i = 0; i < VoiceCount; i++)
        {
            if (voices[i].Clip is null) return i;
            if (voices[i].Settings.Priority > priority && (worst < 0 || voices[i].Settings.Priority > voices[worst].Settings.Priority))
                worst = i;
        }
        return worst;
    }

    bool Plays(VoiceId id) => id.Play > 0 && voices[id.Index].Clip is not null && !voices[id.Index].IsEnding && voices[id.Index].Play == id.Play;

    MixerNumber Expose(string name, float least, float most, float value)
    {
        if (!numbers.TryGetValue(name, out var number)) numbers[name] = number = new(least, most, value);
        return number;
    }

    static float LeftGainOf(in VoiceSettings settings) => settings.Volume * MathF.Min(1, 1 - settings.Pan);

    static float RightGainOf(in VoiceSettings settings) => settings.Volume * MathF.Min(1, 1 + settings.Pan);

    struct Voice
    {
        /// <summary>A stopped sound fades for five milliseconds, so that it does not click.</summary>
        const int FadeFrames = 240;

        public AudioClip? Clip;
        public VoiceSettings Settings;
        public int Play, Delay;
        public double Position;
        public float LeftGain, RightGain;
        public bool IsEnding;
        int fadeLeft;

        public void End()
        {
            IsEnding = true;
            fadeLeft = FadeFrames;
            if (Clip!.IsMusic) Clip.StoppedAt = Position;
            if (Delay > 0) Clip = null;
        }

        public void MixInto(float[] sound, int frames)
        {
            var first = Math.Min(Delay, frames);
            Delay -= first;
            if (first == frames) return;
            var made = Clip!.MadeFrames;
            if (made == 0)
            {
                Clip.MakeInBackground();
                // The clip is not ready yet. Music starts later. Other sounds must stay in time, so their beginning is lost.
                if (!Clip.IsMusic) Skip(frames - first);
                return;
            }

            var (samples, channels, unit) = (Clip.Sound, Clip.Channels, Clip.Unit);
            var (leftGoal, rightGoal) = IsEnding ? (0, 0) : (LeftGainOf(Settings), RightGainOf(Settings));
            var steps = IsEnding ? fadeLeft : frames - first;
            var (leftStep, rightStep) = ((leftGoal - LeftGain) / steps, (rightGoal - RightGain) / steps);
            var speed = Speed;
            for (int i = first * 2; i < frames * 2; i += 2)
            {
                var index = (int)Position;
                LeftGain += leftStep;
                RightGain += rightStep;
                if (index < made)
                {
                    var next = index + 1 < made ? index + 1 : Settings.Loop ? 0 : index;
                    var (from, to, share) = (index * channels, next * channels, (float)(Position - index));
                    sound[i] += (samples[from] + (samples[to] - samples[from]) * share) * unit * LeftGain;
                    (from, to) = (from + channels - 1, to + channels - 1);
                    sound[i + 1] += (samples[from] + (samples[to] - samples[from]) * share) * unit * RightGain;
                }
                Position += speed;
                if (IsEnding && --fadeLeft == 0 || !GoesOn())
                {
                    Clip = null;
                    return;
                }
            }
        }

        public void Skip(int frames)
        {
            var waited = Math.Min(Delay, frames);
            Delay -= waited;
            Position += (double)Speed * (frames - waited);
            if (IsEnding || !GoesOn()) Clip = null;
        }

        readonly float Speed => Math.Clamp(Settings.Pitch, -3, 3);

        bool GoesOn()
        {
            var length = Clip!.Frames;
            if (Position >= 0 && Position < length) return true;
            if (!Settings.Loop) return false;
            Position %= length;
            if (Position < 0) Position += length;
            return length > 0;
        }
    }
}
