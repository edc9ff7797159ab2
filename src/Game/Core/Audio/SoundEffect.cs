namespace Game;

/// <summary>
/// A sound of the game, from a file in `content/sounds/`. It can have several clips, and plays one of them each time. If a clip was repeated
/// too often, the sound plays another clip or stays silent, because constant repetition tires the player.
/// </summary>
[ContentOf("sounds")]
public class SoundEffect
{
    public enum SoundClipMode
    {
        Random = 0,
        RandomNonLast = 1,
        /// <summary>Plays the clips in order, and then repeats the last one. After a pause it begins with the first clip again.</summary>
        SequentialAutoReset = 2,
    }

    public enum SoundOverflowPolicy
    {
        None = 0,
        DontPlay = 1,
        RestartOldest = 2,
    }

    public const int HalfTonesFromAToF = -4;

    /// <summary>The notes that an effect climbs when it is repeated: F, G, A, C and D, in half tones above F.</summary>
    public static readonly IReadOnlyList<int> FiveNotes = [0, 2, 4, 7, 9];

    /// <summary>A clip may begin at most <see cref="mostRepeats"/> times in this many seconds.</summary>
    const float Period = 2.1f;

    static readonly PerProcess<Dictionary<SoundEffect, History>> histories = new();

    sealed class History
    {
        public int lastIndex = -1;
        public float nextResetTime;
        public float lastPlayTime;

        /// <summary>
        /// The last starting times of all clips, in the order of the clips.
        /// Each clip has <see cref="mostRepeats"/> entries, from the oldest to the newest.
        /// </summary>
        public float[] starts = [];
    }

    [FileName] public string name = "";

    /// <summary>1 is as loud as a large explosion.</summary>
    public float volume = 1;

    /// <summary>The least time between two plays, in real seconds.</summary>
    public float minDelay;

    /// <summary>What happens when <see cref="maxConcurrentSounds"/> is reached and the effect is played again.</summary>
    public SoundOverflowPolicy concurrentLimit;

    /// <summary>
    /// How many times the effect can be heard at the same time. There is no limit if this is 0, or if <see cref="concurrentLimit"/> is None.
    /// </summary>
    public int maxConcurrentSounds = 1;

    /// <summary>A sequence of clips starts again with the first clip if the effect has not been played for this many seconds.</summary>
    public float sequentialResetTime = 1;

    public SoundClipMode mode;

    public AudioClip[] clips = [];

    /// <summary>Tones that are mixed into each clip.</summary>
    public AudioClip? voice;

    /// <summary>How many slightly different variants each clip has.</summary>
    public int takes = 1;

    /// <summary>How often a clip may begin within about two seconds; 0 means no limit.</summary>
    public int mostRepeats;

    /// <summary>Whether the effect is played even when all its clips have reached <see cref="mostRepeats"/>. Shots and buttons need this.</summary>
    public bool isNeverLeftOut;

    /// <summary>
    /// If this is above 0, each repeat of the effect sounds one note higher.
    /// After this many notes, each repeat sounds one note lower, down to the first note.
    /// </summary>
    public int notes;

    public MixerChannel mixerAttach;

    public bool looping;

    /// <summary>If true, the pitch is random, from the range <see cref="pitchSlider"/>. If false, it is always <see cref="pitch"/>.</summary>
    public bool pitchRange;
    public float pitch = 1;
    public GameUtils.MinMaxValueFloat pitchSlider = new() { min = 1, max = 1 };

    public bool playDelayed;

    /// <summary>If <see cref="playDelayed"/> is true, the sound begins after a random delay from this range, in seconds.</summary>
    public GameUtils.MinMaxValueFloat playDelayedSlider = new() { min = 1, max = 1 };

    /// <summary>A lower number means a more important sound. When too many sounds play at once, the least important ones are left out.</summary>
    public int priority = 128;

    public SoundSettings3D? soundSettings3D;

    sealed record Made(AudioClip[] Of, AudioClip[] Clips);

    Made? made;

    /// <summary>All variants of all clips. The <see cref="voice"/> is already mixed in.</summary>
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

    History Past
    {
        get
        {
            var all = histories.Value;
            if (!all.TryGetValue(this, out var known)) all[this] = known = new();
            return known;
        }
    }

    public virtual AudioSource? Play(float volume = 1)
    {
        if (!HasClips()) return null;
        var past = Past;
        var index = ChooseClip(past);
        if (Time.RealNow < past.lastPlayTime + minDelay) return null;
        past.lastPlayTime = Time.RealNow;
        if (AudioManager.Instance is not { } manager || IsRefused(manager)) return null;
        past.lastIndex = index;
        if (TakeClip(past) is not { } clip || manager.GetFreeAudioSource(this) is not { } source) return null;
        SetUp(source, clip, manager, volume);
        source.Loop = looping;
        source.SpatialBlend = 0;
        source.Play(Delay());
        return source;
    }

    public virtual void PlayAt(Vector3 position, float volume = 1)
    {
        var past = Past;
        if (!HasClips() || AudioManager.Instance is not { } manager) return;
        if (Time.RealNow < past.lastPlayTime + minDelay || IsRefused(manager)) return;
        past.lastPlayTime = Time.RealNow;
        past.lastIndex = ChooseClip(past);
        if (TakeClip(past) is not { } clip || manager.GetFreeAudioSource3D(this) is not { } source) return;
        SetUp(source, clip, manager, volume);
        source.Object.Position = position;
        GivePlace(source);
        source.Play(Delay());
    }

    /// <summary>Plays the sound at a thing in the scene, such as a running saw. When the thing moves, the sound moves too.</summary>
    public AudioSource? PlayOn(SceneObject thing)
    {
        if (!HasClips() || AudioManager.Instance is not { } manager) return null;
        var source = thing.Add<AudioSource>();
        SetUp(source, Clips[ChooseClip(Past)], manager, 1);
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

    int ChooseClip(History past)
    {
        if (mode == SoundClipMode.SequentialAutoReset || notes > 0)
        {
            if (Time.RealNow >= past.nextResetTime) past.lastIndex = -1;
            past.nextResetTime = Time.RealNow + sequentialResetTime;
            return notes > 0 ? past.lastIndex + 1 : Math.Min(past.lastIndex + 1, Clips.Length - 1);
        }
        var index = RandomSource.Range(0, Clips.Length);
        while (mode == SoundClipMode.RandomNonLast && Clips.Length > 1 && index == past.lastIndex) index = RandomSource.Range(0, Clips.Length);
        return index;
    }

    AudioClip? TakeClip(History past)
    {
        // In an effect with notes, lastIndex grows with every repeat. The clips are played in order, then in reverse order, and so on.
        var last = Clips.Length - 1;
        var chosen = last == 0 ? 0 : last - Math.Abs(last - past.lastIndex % (2 * last));
        if (mostRepeats == 0) return Clips[chosen];
        if (past.starts.Length != Clips.Length * mostRepeats) Array.Fill(past.starts = new float[Clips.Length * mostRepeats], -Period);
        var tried = 0;
        while (tried <= last && Time.RealNow < past.starts[chosen * mostRepeats] + Period) (tried, chosen) = (tried + 1, (chosen + 1) % Clips.Length);
        if (tried > last && !isNeverLeftOut) return null;
        var starts = past.starts.AsSpan(chosen * mostRepeats, mostRepeats);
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
