/*
 * Lends audio sources to sound effects and keeps their volumes in step with the player's settings.
 * SoundEffect asks for a 2D or 3D source, and Take reuses an idle one from the pool or adds one,
 * and notes in sourceEffects who has it. The concurrency limits, the restarts and
 * StopAllSourcesOfEffect all read that table. Music works differently: its sources are found on
 * the main camera, and their volume is the player's setting times a fade. Loading a scene rebuilds
 * whatever hung on the old camera.
 */
namespace Game;

/// <summary>Finds a free source for each sound effect, and applies the player's volumes.</summary>
public sealed partial class AudioManager : Singleton<AudioManager>
{
    public const string DATA_KEY = "KEY_AUDIO_DATA";

    const string HolderName = "AUDIO_SOURCES";

    /// <summary>The player's volumes, from 0 to 1.</summary>
    [StoredAs(DATA_KEY)]
    public sealed class Data
    {
        public float soundVolume = 1;
        public float musicVolume = 1;
    }

    public Data data = new();

    public Mixer? mixer;

    readonly List<AudioSource> music = [];
    readonly List<AudioSource> sources2D = [];
    readonly List<AudioSource> sources3D = [];

    /// <summary>
    /// The effect that last borrowed each source. The entry stays after the sound ends, so readers
    /// must also check IsPlaying.
    /// </summary>
    readonly Dictionary<AudioSource, SoundEffect> sourceEffects = [];

    /// <summary>
    /// OwnVolume is the source's volume before the player's setting is applied, so that repeated
    /// changes do not multiply up.
    /// </summary>
    readonly List<(AudioSource Source, float OwnVolume)> followers = [];
    SceneObject? sourceHolder;
    Tween musicFadeTween;
    float musicFadeVolume = 1;

    /// <summary>Returns a source for a sound that is equally loud everywhere, such as a click. Returns null if there is no main camera.</summary>
    public AudioSource? GetFreeAudioSource(SoundEffect effect)
    {
        if (MustRestart(effect)) return GetOldestSource(effect);
        if (!sourceHolder.Exists()) SetupSourceHolder();
        return sourceHolder.Exists() ? Take(effect, sources2D, () => sourceHolder.Add<AudioSource>()) : null;
    }

    public AudioSource? GetFreeAudioSource3D(SoundEffect effect) =>
        MustRestart(effect) ? GetOldestSource(effect) : Take(effect, sources3D, () => SceneObject.New("Source", Object).Add<AudioSource>());

    /// <summary>
    /// A limit of 0 means no limit. With a limit of 2, the second playing source found already
    /// gives false. Sources made by SoundEffect.PlayOn are not in the table and do not count.
    /// </summary>
    public bool IsBelowConcurrentLimit(SoundEffect effect)
    {
        if (effect.maxConcurrentSounds == 0) return true;
        var playing = 0;
        foreach (var (source, last) in sourceEffects)
            if (last == effect && source.IsPlaying && ++playing >= effect.maxConcurrentSounds) return false;
        return true;
    }

    /// <summary>
    /// Age is judged by playback position: of two sources at 0.4 and 1.9, the second is taken. An
    /// idle source of the effect is returned at once, and null means that no source last played it.
    /// </summary>
    public AudioSource? GetOldestSource(SoundEffect effect)
    {
        AudioSource? oldest = null;
        // Starts below 0 so that a source still at position 0 can be chosen.
        var furthest = -1f;
        foreach (var (source, last) in sourceEffects)
        {
            if (last != effect) continue;
            if (!source.IsPlaying) return source;
            if (source.Position > furthest) (oldest, furthest) = (source, source.Position);
        }
        return oldest;
    }

    public void StopAllSourcesOfEffect(SoundEffect effect)
    {
        foreach (var (source, last) in sourceEffects)
            if (last == effect && source.IsPlaying) source.Stop();
    }

    public float GetSoundVolume() => data.soundVolume;

    public void SetSoundVolume(float volume)
    {
        data.soundVolume = volume;
        foreach (var (source, own) in followers) source.Volume = own * volume;
        // A looping sound may never end, so it is adjusted while it plays. Other pooled sounds
        // keep the volume they started with.
        foreach (var (source, effect) in sourceEffects)
            if (effect.looping) source.Volume = effect.volume * volume;
    }

    /// <summary>Applies the player's sound volume to this source, now and after every change.</summary>
    public void Follow(AudioSource source)
    {
        followers.RemoveAll(static one => !one.Source.Exists());
        // Call this once per source, after its own volume is set. With 0.8 and a player volume of
        // 0.5, 0.8 is stored and the source gets 0.4; a later change to 0.25 gives 0.2.
        followers.Add((source, source.Volume));
        source.Volume *= data.soundVolume;
    }

    public void SetMusicVolume(float volume)
    {
        data.musicVolume = volume;
        ApplyMusicVolume();
    }

    public void SaveData() => GameStorage.Save(data);

    /// <summary>
    /// The fade starts from the present fade volume and leaves it at 0, so the music stays silent
    /// until the next scene load sets it back to 1.
    /// </summary>
    public void FadeOutMusic(float duration) => musicFadeTween = FadeMusic(0, duration);

    /// <summary>Applies the player's sound volume. Called when a scene starts.</summary>
    public void PostInit() => SetSoundVolume(data.soundVolume);

    protected override void Created()
    {
        SetupSourceHolder();
        LoadData();
        Scenes.Loaded += OnSceneLoaded;
        ApplyMusicVolume();
    }

    protected override void Destroyed()
    {
        Scenes.Loaded -= OnSceneLoaded;
        base.Destroyed();
    }

    void OnSceneLoaded(Scene scene)
    {
        musicFadeVolume = 1;
        // These sources were destroyed with the old camera. The 3D sources belong to this manager, and remain.
        sources2D.Clear();
        sourceEffects.Clear();
        // ApplyMusicVolume looks for sources only while this list is empty, so clearing it makes
        // the new camera's sources be found.
        music.Clear();
        followers.RemoveAll(static one => !one.Source.Exists());
        musicFadeTween.Kill();
        SetupSourceHolder();
        LoadData();
        ApplyMusicVolume();
    }

    void SetupSourceHolder()
    {
        // Without a main camera the holder stays missing, and GetFreeAudioSource tries again at
        // the next sound.
        if (sourceHolder.Exists() || Camera.Main is not { } camera) return;
        sourceHolder = camera.Object.Find(HolderName) ?? SceneObject.New(HolderName, camera.Object);
    }

    void LoadData() => data = GameStorage.LoadOrNew<Data>();

    /// <summary>Applies the music volume to the main camera's own sources, which play only music.</summary>
    void ApplyMusicVolume()
    {
        if (music.Count == 0 && Camera.Main is { } camera) music.AddRange(camera.Object.Components.OfType<AudioSource>());
        foreach (var source in music) source.Volume = data.musicVolume * musicFadeVolume;
    }

    Tween FadeMusic(float to, float seconds) => Tween.Value(this, musicFadeVolume, to, seconds, volume =>
    {
        musicFadeVolume = volume;
        ApplyMusicVolume();
    });

    bool MustRestart(SoundEffect effect) =>
        effect.concurrentLimit == SoundEffect.SoundOverflowPolicy.RestartOldest && !IsBelowConcurrentLimit(effect);

    /// <summary>
    /// The pool grows only when all its sources are playing. The caller must start the source,
    /// because an idle one can be handed out again by the next call.
    /// </summary>
    AudioSource Take(SoundEffect effect, List<AudioSource> pool, Func<AudioSource> add)
    {
        var source = pool.Find(static idle => !idle.IsPlaying);
        if (source == null) pool.Add(source = add());
        source.Volume = data.soundVolume;
        sourceEffects[source] = effect;
        return source;
    }
}
