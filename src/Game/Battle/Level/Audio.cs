namespace Game;

/// <summary>
/// Plays the world's music. Muffles the music and the sounds of the fight at dramatic moments. The methods with <c>Dip</c> in their name
/// muffle the sound only for a moment: they lower a filter's cutoff to <c>dip</c>, and then raise it to <c>restore</c>.
/// </summary>
public sealed partial class Audio : Component
{
    const float MuffledCutoff = 400, MuffleSeconds = 0.3f, UnmuffleSeconds = 1;
    const float HurtCutoff = 10000, ExplosionCutoff = 7500, ExplosionSeconds = 0.15f;
    /// <summary>Seconds in which the fight's layer of the music fades in and out.</summary>
    const float BackSeconds = 0.25f, CalmSeconds = 3;
    const int FightBars = 4;

    /// <summary>If the next bar begins within this many seconds, the fight's layer joins one bar later.</summary>
    const float Readiness = 0.05f;

    /// <summary>If false, the sound sources on the scene's camera are switched off.</summary>
    public bool musicEnabled = true;

    /// <summary>Whether lost health muffles the sound.</summary>
    public bool damageControlledMuffle;

    public AudioSource? sourceIdle;

    /// <summary>The agent's health, where 1 is full, and the filter's cutoff. Only developers read these values.</summary>
    public float healthValue, healthMuffleValue;

    bool gameplayMuffled;
    Tween muffleDipSequence, damageDipSequence, explosionDipSequence, uiDipSequence, loadingFade;
    AudioSource? sourceFight;
    Score? music;
    float fightLevel, fightStays;

    static Mixer Master => GameMixer.Master;

    /// <summary>Lasts until <see cref="UnmuffleGameplay"/>.</summary>
    public void MuffleGameplay()
    {
        gameplayMuffled = true;
        TurnBoth(MuffledCutoff, MuffleSeconds, MuffledCutoff, MuffleSeconds);
    }

    public void UnmuffleGameplay()
    {
        gameplayMuffled = false;
        TurnBoth(Mixer.OpenCutoff, UnmuffleSeconds, Mixer.OpenCutoff, MuffleSeconds);
    }

    /// <summary>Does nothing while music and fight are muffled already.</summary>
    public void MuffleDip(float dip, float restore, float dipSeconds, float restoreSeconds)
    {
        muffleDipSequence.Kill();
        if (gameplayMuffled) return;
        muffleDipSequence = Tween.Sequence(this)
            .Append(GameMixer.Dip(GameMixer.MusicCutoff, dip, restore, dipSeconds, restoreSeconds))
            .Join(GameMixer.Dip(GameMixer.GamePlayCutoff, dip, restore, dipSeconds, restoreSeconds));
    }

    public void MuffleDipOnDamage(float dip, float restore, float dipSeconds, float restoreSeconds)
    {
        damageDipSequence.Kill();
        damageDipSequence = GameMixer.Dip(GameMixer.MusicCutoff, dip, restore, dipSeconds, restoreSeconds).OwnedBy(this);
    }

    public void GrenadeOrExplosiveMuffleDip(float dip, float restore, float dipSeconds, float restoreSeconds)
    {
        explosionDipSequence.Kill();
        explosionDipSequence = Tween.Sequence(this)
            .Append(Master.Turn(GameMixer.MusicCutoff, dip, dipSeconds))
            .Join(Master.Turn(GameMixer.UiOverrideCutoff, ExplosionCutoff, ExplosionSeconds))
            .Append(Master.Turn(GameMixer.MusicCutoff, restore, restoreSeconds))
            .Join(Master.Turn(GameMixer.UiOverrideCutoff, Mixer.OpenCutoff, ExplosionSeconds));
    }

    public void MiniBossSpecialMuffleDip(float dip, float restore, float dipSeconds, float restoreSeconds) =>
        GrenadeOrExplosiveMuffleDip(dip, restore, dipSeconds, restoreSeconds);

    /// <param name="hold">Seconds for which the sound stays muffled.</param>
    public void UiMuffleDip(float dip, float restore, float dipSeconds, float restoreSeconds, float hold)
    {
        uiDipSequence.Kill();
        uiDipSequence = GameMixer.Dip(GameMixer.UiOverrideCutoff, dip, restore, dipSeconds, restoreSeconds, hold).OwnedBy(this);
    }

    public void MuteForLoading() => TurnAll(Mixer.SilentLevel, 0.5f);

    public void UnmuteAfterLoading() => TurnAll(0, 1.5f);

    public void UpdateMuffle(float cutoff) => Master.Set(GameMixer.HealthMuffleFreq, cutoff);

    public void ApplyWorldMusic(Score? score)
    {
        if (sourceIdle == null || score == null || music == score && sourceIdle.IsPlaying) return;
        music = score;
        sourceFight ??= SceneObject.New("FightMusic", Object).Add<AudioSource>();
        sourceIdle.Clip = score.Quiet;
        sourceIdle.Loop = true;
        sourceIdle.Priority = 0;
        sourceIdle.Group = GameMixer.Group(MixerChannel.Music);
        sourceFight.Clip = score.Fight;
        sourceFight.Loop = true;
        sourceFight.Priority = 0;
        sourceFight.Group = sourceIdle.Group;
        sourceFight.Stop();
        sourceIdle.Play();
        if (Mixer.Current.IsHeard) score.Fight?.MakeInBackground();
    }

    /// <summary>Whether an enemy fights the agent.</summary>
    public bool IsFight { get; private set; }

    /// <summary>In a fight the second layer of the music joins with the next bar. Afterwards it fades out.</summary>
    public void SetFight(bool isFight) => IsFight = isFight;

    protected override void Started()
    {
        if (musicEnabled || Camera.Main is not { } camera) return;
        foreach (var source in camera.Object.Root.AllInChildren<AudioSource>()) (source.Volume, source.IsEnabled) = (0, false);
    }

    protected override void Frame()
    {
        if (damageControlledMuffle && SceneReferences.Player is { } player)
        {
            healthValue = Math.Clamp(player.GetHealthPercentage(), 0, 100);
            UpdateMuffle(healthMuffleValue = float.Lerp(HurtCutoff, Mixer.OpenCutoff, Math.Min(healthValue, 1)));
        }
        if (sourceFight != null) PlayFightLayer(sourceFight);
    }

    /// <summary>The next scene must begin unmuffled.</summary>
    protected override void Destroyed()
    {
        UnmuffleGameplay();
        UnmuteAfterLoading();
    }

    void PlayFightLayer(AudioSource source)
    {
        if (IsFight && !source.IsPlaying) EnterFight(source);
        if (IsFight) fightLevel = MathF.Min(1, fightLevel + Time.RealDelta / BackSeconds);
        else if (Time.RealNow > fightStays) fightLevel = MathF.Max(0, fightLevel - Time.RealDelta / CalmSeconds);
        source.Volume = sourceIdle!.Volume * fightLevel;
        if (fightLevel == 0) source.Stop();
    }

    void EnterFight(AudioSource source)
    {
        var (now, bar) = (sourceIdle!.Position, music!.SecondsPerBar);
        var entry = MathF.Ceiling((now + Readiness) / bar) * bar;
        (fightLevel, fightStays) = (1, Time.RealNow + entry - now + FightBars * bar);
        source.Volume = sourceIdle.Volume;
        source.Join(sourceIdle, entry);
    }

    void TurnAll(float level, float seconds)
    {
        loadingFade.Kill();
        loadingFade = Master.Turn(GameMixer.GamesceneVol, level, seconds).RealTime();
    }

    void TurnBoth(float gameplayCutoff, float gameplaySeconds, float musicCutoff, float musicSeconds)
    {
        muffleDipSequence.Kill();
        Master.Turn(GameMixer.GamePlayCutoff, gameplayCutoff, gameplaySeconds).RealTime();
        Master.Turn(GameMixer.MusicCutoff, musicCutoff, musicSeconds).RealTime();
    }
}
