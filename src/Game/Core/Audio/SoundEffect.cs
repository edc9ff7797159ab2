namespace Game;

/// <summary>
/// One sound of the game: its clips, how a clip is chosen, how loud the sound is and how often it may play. Its record is a file in
/// `content/sounds/`. A clip is a list of tones.
/// </summary>
[ContentOf("sounds")]
public class SoundEffect
{
    public enum SoundClipMode
    {
        Random = 0,
        /// <summary>Never the same clip twice in a row.</summary>
        RandomNonLast = 1,
        /// <summary>The clips in their order, then the last clip again and again. After a pause the first clip comes again.</summary>
        SequentialAutoReset = 2,
    }

    /// <summary>What happens to a new copy while the allowed number of copies is playing.</summary>
    public enum SoundOverflowPolicy
    {
        None = 0,
        DontPlay = 1,
        RestartOldest = 2,
    }

    /// <summary>The first of the <see cref="FiveNotes"/>: an F, four half tones below A.</summary>
    public const int FirstNote = -4;

    /// <summary>F G A C D, in half tones above the first note.</summary>
    public static readonly IReadOnlyList<int> FiveNotes = [0, 2, 4, 7, 9];

    /// <summary>
    /// The same clip may begin at most <see cref="mostRepeats"/> times in this many seconds.
    /// Two seconds, plus 0.1 for a slow frame.
    /// </summary>
    const float Moment = 2.1f;

    static readonly PerProcess<Dictionary<SoundEffect, Plays>> plays = new();

    /// <summary>What a running game remembers of the effect.</summary>
    sealed class Plays
    {
        public int lastIndex = -1;
        public float nextResetTime;
        public float lastPlayTime;

        /// <summary>The last starts of each clip, the oldest first. Each clip has <see cref="mostRepeats"/> entries.</summary>
        public float[] starts = [];
    }

    [FileName] public string name = "";

    /// <summary>1 is as loud as a large explosion, and 0.5 is 6 dB less.</summary>
    public float volume = 1;

    /// <summary>Least seconds of real time between two plays.</summary>
    public float minDelay;

    public SoundOverflowPolicy concurrentLimit;

    /// <summary>How many copies may sound at the same time, unless <see cref="concurrentLimit"/> is None; 0 means no limit.</summary>
    public int maxConcurrentSounds = 1;

    /// <summary>After a pause of this many seconds, a sequence of clips starts again with the first clip.</summary>
    public float sequentialResetTime = 1;

    public SoundClipMode mode;

    public AudioClip[] clips = [];

    /// <summary>Tones that are mixed into each clip.</summary>
    public AudioClip? voice;

    /// <summary>How many variants are made of each clip, so that a frequent sound is never quite the same.</summary>
    public int takes = 1;

    /// <summary>
    /// How often the same clip may begin within two seconds; 0 means no limit. After that another clip is played, or none, because constant
    /// repetition tires the player.
    /// </summary>
    public int mostRepeats;

    /// <summary>If true, <see cref="mostRepeats"/> never keeps the effect from playing. Used for shots and pressed buttons.</summary>
    public bool isNeverLeftOut;

    /// <summary>How many notes a repeated effect climbs before it comes down again. The clip must be an F.</summary>
    public int notes;

    public MixerChannel mixerAttach;

    public bool looping;

    /// <summary>Whether the pitch is drawn from <see cref="pitchSlider"/> at every play.</summary>
    public bool pitchRange;
    public float pitch = 1;
    public GameUtils.MinMaxValueFloat pitchSlider = new() { min = 1, max = 1 };

    /// <summary>Whether each play begins after a random delay from <see cref="playDelayedSlider"/>.</summary>
    public bool playDelayed;
    public GameUtils.MinMaxValueFloat playDelayedSlider = new() { min = 1, max = 1 };

    /// <summary>
    /// Lower numbers are more important. When too many sounds play at the same time, the least important sound is left out.
    /// </summary>
    public int priority = 128;

    public SoundSettings3D? soundSettings3D;

    sealed record Made(AudioClip[] Of, AudioClip[] Clips);

    Made? made;

    /// <summary>The clips that are played: all variants of <see cref="clips"/>, with the <see cref="voice"/> added.</summary>
    public AudioClip[] Clips
    {
        get
        {
            var now = made;
            if (now?.Of != clips) made = now = new(clips, voice == null && takes <= 1 && notes == 0 ? clips : [.. clips.SelectMany(Takes)]);
            return now.Clips;
        }
    }

    IEnumerable<AudioClip> Takes(AudioClip clip)
    {
        if (clip.Recipe is not { } recipe) return [clip];
        if (voice?.Recipe is { } family) recipe = recipe.With(family);
        var made = notes == 0 ? Enumerable.Range(0, takes).Select(recipe.Take)
            : Enumerable.Range(0, notes).Select(note => recipe.Higher(FiveNotes[note % FiveNotes.Count] + 12 * (note / FiveNotes.Count)));
        return made.Select(take => new AudioClip(clip.Name, take));
    }

    Plays Now
    {
        get
        {
            var all = plays.Value;
            if (!all.TryGetValue(this, out var known)) all[this] = known = new();
            return known;
        }
    }

    /// <summary>Returns null if the effect may not sound now.</summary>
    public virtual AudioSource? Play(float volume = 1)
    {
        if (!HasClips()) return null;
        var now = Now;
        var index = ChooseClip(now);
        if (Time.RealNow < now.lastPlayTime + minDelay) return null;
        now.lastPlayTime = Time.RealNow;
        if (AudioManager.Instance is not { } manager || IsRefused(manager)) return null;
        now.lastIndex = index;
        if (TakeClip(now) is not { } clip || manager.GetFreeAudioSource(this) is not { } source) return null;
        SetUp(source, clip, manager, volume);
        source.Loop = looping;
        source.SpatialBlend = 0;
        source.Play(Delay());
        return source;
    }

    public virtual void PlayAt(Vector3 position, float volume = 1)
    {
        var now = Now;
        if (!HasClips() || AudioManager.Instance is not { } manager) return;
        if (Time.RealNow < now.lastPlayTime + minDelay || IsRefused(manager)) return;
        now.lastPlayTime = Time.RealNow;
        now.lastIndex = ChooseClip(now);
        if (TakeClip(now) is not { } clip || manager.GetFreeAudioSource3D(this) is not { } source) return;
        SetUp(source, clip, manager, volume);
        source.Object.Position = position;
        GivePlace(source);
        source.Play(Delay());
    }

    /// <summary>Plays the effect on a moving thing, such as a motor, until it is stopped.</summary>
    public AudioSource? PlayOn(SceneObject thing)
    {
        if (!HasClips() || AudioManager.Instance is not { } manager) return null;
        var source = thing.Add<AudioSource>();
        SetUp(source, Clips[ChooseClip(Now)], manager, 1);
        GivePlace(source);
        source.Loop = looping;
        source.Volume = volume;
        manager.Follow(source);
        source.Play();
        return source;
    }

    public void StopAll() => AudioManager.Instance?.StopAllSourcesOfEffect(this);

    public override string ToString() => name;

    bool HasClips()
    {
        if (clips.Length == 0) Log.Warning($"Trying to play sound effect {name}, but no clips are assigned");
        return clips.Length > 0;
    }

    bool IsRefused(AudioManager manager) => concurrentLimit == SoundOverflowPolicy.DontPlay && !manager.IsBelowConcurrentLimit(this);

    int ChooseClip(Plays now)
    {
        if (mode == SoundClipMode.SequentialAutoReset || notes > 0)
        {
            if (Time.RealNow >= now.nextResetTime) now.lastIndex = -1;
            now.nextResetTime = Time.RealNow + sequentialResetTime;
            return notes > 0 ? now.lastIndex + 1 : Math.Min(now.lastIndex + 1, Clips.Length - 1);
        }
        var index = RandomSource.Range(0, Clips.Length);
        while (mode == SoundClipMode.RandomNonLast && Clips.Length > 1 && index == now.lastIndex) index = RandomSource.Range(0, Clips.Length);
        return index;
    }

    /// <summary>The chosen clip, or the next clip that has not begun too often of late. Null when all clips have begun too often.</summary>
    AudioClip? TakeClip(Plays now)
    {
        // Repeated notes climb to the highest note, and then come down again.
        var last = Clips.Length - 1;
        var chosen = last == 0 ? 0 : last - Math.Abs(last - now.lastIndex % (2 * last));
        if (mostRepeats == 0) return Clips[chosen];
        if (now.starts.Length != Clips.Length * mostRepeats) Array.Fill(now.starts = new float[Clips.Length * mostRepeats], -Moment);
        var tired = 0;
        while (tired <= last && Time.RealNow < now.starts[chosen * mostRepeats] + Moment) (tired, chosen) = (tired + 1, (chosen + 1) % Clips.Length);
        if (tired > last && !isNeverLeftOut) return null;
        var starts = now.starts.AsSpan(chosen * mostRepeats, mostRepeats);
        starts[1..].CopyTo(starts);
        starts[^1] = Time.RealNow;
        return Clips[chosen];
    }

    void SetUp(AudioSource source, AudioClip clip, AudioManager manager, float volume)
    {
        source.Priority = priority;
        source.Clip = clip;
        source.Volume = this.volume * manager.GetSoundVolume() * volume;
        source.Group = GameMixer.Group(mixerAttach);
        source.Pitch = pitchRange ? RandomSource.Range(pitchSlider.min, pitchSlider.max) : Math.Clamp(pitch, -3, 3);
    }

    void GivePlace(AudioSource source)
    {
        source.DopplerLevel = soundSettings3D?.dopplerLevel ?? 1;
        source.Spread = soundSettings3D?.spread ?? 180;
        source.SpatialBlend = soundSettings3D?.blend ?? 0;
        source.MinDistance = soundSettings3D?.minDistance ?? 1;
        source.MaxDistance = soundSettings3D?.maxDistance ?? 500;
    }

    float Delay() => playDelayed ? RandomSource.Range(playDelayedSlider.min, playDelayedSlider.max) : 0;
}
