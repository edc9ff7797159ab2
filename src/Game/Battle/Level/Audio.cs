namespace Game;

/// <summary>
/// Plays the world's music, adds a second layer during fights, and muffles sounds at dramatic moments.
/// Methods with <c>Dip</c> in their names muffle sounds only for a moment: they lower the cutoff frequency of a filter to <c>dip</c>,
/// and then open it again.
/// </summary>
public sealed partial class Audio : Component
{
    const float MuffledCutoff = 400, MuffleSeconds = 0.3f, UnmuffleSeconds = 1;
    const float HurtCutoff = 10000, ExplosionCutoff = 7500, ExplosionSeconds = 0.15f;
    const float FightFadeInSeconds = 0.25f, FightFadeOutSeconds = 3;
    const int LeastFightBars = 4;
    const float LeastSecondsToNextBar = 0.05f;

    /// <summary>If this is false when the scene starts, all sound sources of the camera are switched off, including the music.</summary>
    public bool musicEnabled = true;

    /// <summary>Whether steps, shots and hits sound muffled while the player is hurt.</summary>
    public bool damageControlledMuffle;

    public AudioSource? sourceIdle;

    /// <summary>The player's health. 1 is full health. Kept only for debugging.</summary>
    public float healthValue;

    /// <summary>The cutoff of the filter that muffles sounds when the player loses health, in Hz. Kept only for debugging.</summary>
    public float healthMuffleValue;

    bool gameplayMuffled;
    Tween muffleDipSequence, damageDipSequence, explosionDipSequence, uiDipSequence, loadingFade;
    AudioSource? sourceFight;
    Score? music;
    float fightLevel, fightStaysUntil;

    static Mixer Master => GameMixer.Master;

    public void MuffleGameplay()
    {
        gameplayMuffled = true;
        TurnBoth(MuffledCutoff, MuffleSeconds);
    }

    public void UnmuffleGameplay()
    {
        gameplayMuffled = false;
        TurnBoth(Mixer.OpenCutoff, UnmuffleSeconds);
    }

    public void MuffleDip(float dip, float dipSeconds, float restoreSeconds)
    {
        muffleDipSequence.Kill();
        if (gameplayMuffled) return;
        muffleDipSequence = Tween.Sequence(this)
            .Append(GameMixer.Dip(GameMixer.MusicCutoff, dip, dipSeconds, restoreSeconds))
            .Join(GameMixer.Dip(GameMixer.GamePlayCutoff, dip, dipSeconds, restoreSeconds));
    }

    public void MuffleDipOnDamage(float dip, float dipSeconds, float restoreSeconds)
    {
        damageDipSequence.Kill();
        damageDipSequence = GameMixer.Dip(GameMixer.MusicCutoff, dip, dipSeconds, restoreSeconds).OwnedBy(this);
    }

    public void GrenadeOrExplosiveMuffleDip(float dip = 2500, float dipSeconds = 0.1f, float restoreSeconds = 0.1f)
    {
        explosionDipSequence.Kill();
        explosionDipSequence = Tween.Sequence(this)
            .Append(Master.Turn(GameMixer.MusicCutoff, dip, dipSeconds))
            .Join(Master.Turn(GameMixer.UiOverrideCutoff, ExplosionCutoff, ExplosionSeconds))
            .Append(Master.Turn(GameMixer.MusicCutoff, Mixer.OpenCutoff, restoreSeconds))
            .Join(Master.Turn(GameMixer.UiOverrideCutoff, Mixer.OpenCutoff, ExplosionSeconds));
    }

    public void MiniBossSpecialMuffleDip(float dip, float dipSeconds, float restoreSeconds) =>
        GrenadeOrExplosiveMuffleDip(dip, dipSeconds, restoreSeconds);

    /// <param name="hold">seconds for which the cutoff stays low</param>
    public void UiMuffleDip(float dip, float dipSeconds, float restoreSeconds, float hold)
    {
        uiDipSequence.Kill();
        uiDipSequence = GameMixer.Dip(GameMixer.UiOverrideCutoff, dip, dipSeconds, restoreSeconds, hold).OwnedBy(this);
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

    public bool IsFight { get; private set; }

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

    /// <summary>Ends muffling and muting. Otherwise the next scene would be muffled or muted too.</summary>
    protected override void Destroyed()
    {
        UnmuffleGameplay();
        Master.Turn(GameMixer.UiOverrideCutoff, Mixer.OpenCutoff, UnmuffleSeconds).RealTime();
        UnmuteAfterLoading();
    }

    void PlayFightLayer(AudioSource source)
    {
        if (IsFight && !source.IsPlaying) EnterFight(source);
        if (IsFight) fightLevel = MathF.Min(1, fightLevel + Time.RealDelta / FightFadeInSeconds);
        else if (Time.RealNow > fightStaysUntil) fightLevel = MathF.Max(0, fightLevel - Time.RealDelta / FightFadeOutSeconds);
        source.Volume = sourceIdle!.Volume * fightLevel;
        if (fightLevel == 0) source.Stop();
    }

    void EnterFight(AudioSource source)
    {
        var (now, bar) = (sourceIdle!.Position, music!.SecondsPerBar);
        var nextBar = MathF.Ceiling((now + LeastSecondsToNextBar) / bar) * bar;
        (fightLevel, fightStaysUntil) = (1, Time.RealNow + nextBar - now + LeastFightBars * bar);
        source.Volume = sourceIdle.Volume;
        source.Join(sourceIdle, nextBar);
    }

    void TurnAll(float level, float seconds)
    {
        loadingFade.Kill();
        loadingFade = Master.Turn(GameMixer.GamesceneVol, level, seconds).RealTime();
    }

    void TurnBoth(float cutoff, float gameplaySeconds)
    {
        muffleDipSequence.Kill();
        Master.Turn(GameMixer.GamePlayCutoff, cutoff, gameplaySeconds).RealTime();
        Master.Turn(GameMixer.MusicCutoff, cutoff, MuffleSeconds).RealTime();
    }
}
