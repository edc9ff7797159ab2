/*
 * Covers sound from the single effect up to the mixer: which clip an effect picks, when it refuses
 * to play, how loud it is, how music starts and fades, and how filters muffle the rest. The
 * constructor enters a scene whose main camera carries the music, then takes the AudioManager and
 * gives it the master mixer. Tests call Play or an Audio method, let game time pass with Run, and
 * read the source or mixer values. Timing matters throughout, since many checks are made in the
 * middle of a fade or while a one-second clip still sounds.
 */
namespace Game.Tests;

public class SoundTests : IDisposable
{
    /// <summary>
    /// Each clip lasts one second, so sounds started within a second of each other overlap.
    /// </summary>
    static readonly AudioClip A = Clip("A", 1), B = Clip("B", 1), C = Clip("C", 1);

    readonly GameProcess game = new();
    readonly AudioManager manager;

    public SoundTests()
    {
        EnterScene();
        manager = AudioManager.Instance!;
        manager.mixer = GameMixer.Master;
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void ASoundEffectCanLimitHowManyOfItsSoundsPlayAtOnce()
    {
        var free = new SoundEffect { clips = [A] };
        var refused = new SoundEffect { clips = [A], concurrentLimit = SoundEffect.SoundOverflowPolicy.DontPlay };
        var restarted = new SoundEffect { clips = [A], concurrentLimit = SoundEffect.SoundOverflowPolicy.RestartOldest, maxConcurrentSounds = 2 };

        // Two sounds of clip A are already playing when refused starts its first, so the limit
        // counts the sounds of one effect and not those of a clip.
        Assert.All([free.Play(), free.Play(), refused.Play()], Assert.NotNull);
        Assert.Null(refused.Play());

        var oldest = restarted.Play();
        // Gives the two sounds different ages, and moves the first away from position 0 so that
        // its restart can be seen.
        game.Run(0.2f);
        var younger = restarted.Play();
        Assert.NotSame(oldest, younger);
        Assert.Same(oldest, restarted.Play());
        Assert.Equal(0, oldest!.Position);
    }

    [Fact]
    public void ASequenceOfClipsRepeatsItsLastClipAndRestartsAfterAPause()
    {
        var effect = new SoundEffect { clips = [A, B, C], mode = SoundEffect.SoundClipMode.SequentialAutoReset };
        var played = new List<AudioClip?>();
        // The loop's step lets 0.3 seconds pass after each sound, too short a pause to restart the
        // sequence. The further second below makes it 1.3, which is long enough.
        for (var i = 0; i < 5; i++, game.Run(0.3f)) played.Add(effect.Play()?.Clip);
        game.Run(1);
        played.Add(effect.Play()?.Clip);
        Assert.Equal([A, B, C, C, C, A], played);
    }

    [Fact]
    public void TheNotesOfQuickCoinSoundsRiseAndThenFall()
    {
        var coin = Sounds.Find("TakeCash")!;
        var notes = new List<int>();
        while (notes.Count < 10)
        {
            game.Run(0.1f);
            notes.Add(Array.IndexOf(coin.Clips, coin.Play()!.Clip));
        }
        // The clip index climbs by one per coin and turns round at 7, instead of staying there or
        // jumping back to 0.
        Assert.Equal([0, 1, 2, 3, 4, 5, 6, 7, 6, 5], notes);
    }

    [Fact]
    public void SoundsThatRepeatTooOftenAreSkippedButShotsAlwaysPlay()
    {
        var (tick, shot) = (new SoundEffect { clips = [A, B], mostRepeats = 2 },
            new SoundEffect { clips = [A, B], mostRepeats = 2, isNeverLeftOut = true });
        var ticks = new List<AudioClip>();
        for (var i = 0; i < 8; i++, game.Run(0.1f))
        {
            if (tick.Play()?.Clip is { } clip) ticks.Add(clip);
            Assert.NotNull(shot.Play());
        }
        // The limit holds for each clip: two clips with two repeats let four of the eight ticks
        // through.
        Assert.Equal((2, 2), (ticks.Count(static clip => clip == A), ticks.Count(static clip => clip == B)));
        game.Run(2);
        Assert.NotNull(tick.Play());
    }

    [Fact]
    public void ALoopingSoundFollowsTheVolumeSetting()
    {
        var motor = new SoundEffect { clips = [A], volume = 0.4f, looping = true }.PlayOn(SceneObject.New("Saw"))!;
        manager.SetSoundVolume(0);
        Assert.Equal(0, motor.Volume);
        manager.SetSoundVolume(0.5f);
        // A sound that is already playing gets the new setting: 0.4 * 0.5 = 0.2.
        Assert.Equal(0.2f, motor.Volume);
    }

    [Fact]
    public void ASoundEffectPlaysAgainOnlyAfterItsMinimumDelay()
    {
        var effect = new SoundEffect { clips = [A], minDelay = 0.1f };
        // Time passes before the first sound, so a delay counted from time zero could not refuse
        // it.
        game.Run(0.2f);
        Assert.NotNull(effect.Play());
        Assert.Null(effect.Play());
        game.Run(0.2f);
        Assert.NotNull(effect.Play());
    }

    [Theory]
    [InlineData(5, 3)]
    [InlineData(-4, -3)]
    [InlineData(0.5f, 0.5f)]
    public void ASoundEffectSetsThePitchAndVolumeOfItsSound(float pitch, float heard)
    {
        manager.SetSoundVolume(0.5f);
        var source = new SoundEffect { clips = [A], pitch = pitch, volume = 0.8f }.Play(0.5f)!;
        // Pitch is clamped to the range -3 to 3. The volume is the product of setting, effect and
        // argument: 0.5 * 0.8 * 0.5 = 0.2.
        Assert.Equal((heard, 0.2f), (source.Pitch, source.Volume));
    }

    [Fact]
    public void AnEffectWithoutClipsLogsAWarning()
    {
        Assert.Null(new SoundEffect { name = "Nothing" }.Play());
        Assert.True(game.Log.Has(LogLevel.Warning, "Trying to play sound effect Nothing, but no clips are assigned"));
    }

    [Fact]
    public void ANewSceneStartsWithTheSavedMusicVolume()
    {
        var music = Camera.Main!.Object.Get<AudioSource>()!;
        manager.SetMusicVolume(0.6f);
        manager.SaveData();
        // This volume is never saved, so the new scene must come back to 0.6, even though a fade
        // is still under way when the old scene ends.
        manager.SetMusicVolume(0.5f);
        manager.FadeOutMusic(0.5f);
        game.Run(0.25f);
        Assert.InRange(music.Volume, 0.05f, 0.45f);
        var held = new SoundEffect { clips = [A] };
        held.PlayAt(Vector3.One);
        EnterScene();
        Assert.Equal(0.6f, Camera.Main!.Object.Get<AudioSource>()!.Volume, 0.001f);
        // The effect has already sounded in the scene that was left, and must still find a source
        // in the new one.
        Assert.NotNull(held.Play());
    }

    [Fact]
    public void TheMenusMusicBeginsWithTheSavedVolume()
    {
        manager.SetMusicVolume(0);
        manager.SaveData();
        var volumes = new List<float>();
        // Subscribed before the scene is entered, so the very first start is caught. A start at
        // full volume that is corrected later would show up in the list.
        Mixer.Current.Began += (_, volume) => volumes.Add(volume);
        EnterScene(Music.PlayHome);
        Assert.Equal([0], volumes);
    }

    [Fact]
    public void IfTheSavedVolumesAreDamagedTheVolumeIsFull()
    {
        game.Store.Set(AudioManager.DATA_KEY, "{\"soundVolume\":");
        // Set to 0 beforehand, so the 1 expected below can't be a value left over from the old
        // scene.
        manager.SetSoundVolume(0);
        EnterScene();
        Assert.Equal(1, manager.GetSoundVolume());
    }

    [Fact]
    public void APausedGameStaysMuffled()
    {
        var audio = SceneObject.New("Audio").Add<Audio>();
        var mixer = GameMixer.Master;
        audio.MuffleDip(5000, 0.1f, 4);
        game.Run(0.1f);
        Time.Scale = 0;
        audio.MuffleGameplay();
        // This dip ends while the game is muffled. Its end must neither open the filters nor leave
        // them at 5000; both have to settle at 400, and they do so while game time stands still.
        audio.MuffleDip(5000, 0.1f, 0.1f);
        game.Run(0.35f);
        Assert.Equal((400, 400), (mixer.Get(GameMixer.GamePlayCutoff), mixer.Get(GameMixer.MusicCutoff)));
        Time.Scale = 1;
        // The return of game time alone opens nothing: the muffling lasts until UnmuffleGameplay
        // is called.
        game.Run(0.5f);
        Assert.Equal(400, mixer.Get(GameMixer.MusicCutoff));
        audio.UnmuffleGameplay();
        game.Run(1.1f);
        Assert.Equal(22000, mixer.Get(GameMixer.GamePlayCutoff));

        audio.UiMuffleDip(500, 0.25f, 0.5f, 0.5f);
        // The dip takes 0.25 seconds to sink, holds for 0.5 and rises for 0.5. So 0.6 falls into
        // the hold, and 1.4 lies after the end at 1.25.
        game.Run(0.6f);
        Assert.Equal(500, mixer.Get(GameMixer.UiOverrideCutoff));
        game.Run(0.8f);
        Assert.Equal(22000, mixer.Get(GameMixer.UiOverrideCutoff));
    }

    [Fact]
    public void LeavingAPausedBattleMutesTheSoundUntilTheNextScene()
    {
        var audio = SceneObject.New("Audio").Add<Audio>();
        audio.UiMuffleDip(500, 0.25f, 0.5f, 0.5f);
        game.Run(0.5f);
        Time.Scale = 0;
        audio.MuteForLoading();
        game.Run(0.6f);
        Assert.Equal(Mixer.SilentLevel, GameMixer.Master.Get(GameMixer.GamesceneVol));
        // The object that began the mute and the dip is gone, yet the mixer must still recover.
        // Here 0 is the restored level; silence is Mixer.SilentLevel.
        audio.Object.Destroy();
        game.Run(1.6f);
        Assert.Equal((0, Mixer.OpenCutoff), (GameMixer.Master.Get(GameMixer.GamesceneVol), GameMixer.Master.Get(GameMixer.UiOverrideCutoff)));
    }

    [Fact]
    public void AnImportantSoundMufflesOtherSoundsForAMoment()
    {
        var effect = new CustomSoundEffect { clips = [A], makeSpaceForIt = true, _dipInFreq = 300 };
        effect.Play();
        Assert.True(game.Until(() => GameMixer.Master.Get(GameMixer.UiOverrideCutoff) < 2000 && GameMixer.Master.Get(GameMixer.MusicCutoff) < 2000,
            1));
        game.Run(1.2f);
        Assert.Equal((22000, 22000), (GameMixer.Master.Get(GameMixer.UiOverrideCutoff), GameMixer.Master.Get(GameMixer.MusicCutoff)));
    }

    [Fact]
    public void FightMusicStartsWithANewBarAndPlaysForAtLeastFourBars()
    {
        var audio = Camera.Main!.Object.Add<Audio>();
        var calm = audio.sourceIdle = Camera.Main.Object.Get<AudioSource>()!;
        var music = Music.Get("LanternRow");
        audio.ApplyWorldMusic(music);
        game.Run(1);
        var fight = audio.Object.Find("FightMusic")!.Get<AudioSource>()!;
        Assert.False(fight.IsPlaying);

        audio.SetFight(true);
        game.Run(0.5f);
        Assert.Equal(calm.Volume, fight.Volume);
        // The fight source already waits at the start of the next bar, with its volume raised,
        // while the calm music plays on towards it. One bar later both are at the same position.
        Assert.Equal(music.SecondsPerBar, fight.Position, 0.001f);
        game.Run(music.SecondsPerBar);
        Assert.Equal(calm.Position, fight.Position, 0.001f);

        audio.SetFight(false);
        game.Run(music.SecondsPerBar * 2);
        // The fight music came in at bar 1, and this moment is 1.5 seconds after bar 3. Its four
        // bars aren't over, so it is still at full volume although the fight has ended.
        Assert.Equal(calm.Volume, fight.Volume);
        // Leads to 4.5 seconds after bar 5, where the four bars end; the rest leaves time for a
        // fade.
        game.Run(music.SecondsPerBar * 2 + 3);
        Assert.False(fight.IsPlaying);
    }

    [Fact]
    public void MusicThatStoppedContinuesWithItsNextSection()
    {
        var first = Music.Get("LanternRow");
        game.Run(20);
        Assert.Equal(0, Music.Get(Music.Home).Beginning);
        // The piece resumes 16 bars in, at a section's start, and not at the point where it was
        // cut off.
        Assert.Equal(first.SecondsPerBar * 16, Music.Get("LanternRow").Beginning);
    }

    [Fact]
    public void NoSoundIsMissing()
    {
        Assert.All(ContentLibrary.Game.All<SoundEffect>(), effect => Assert.All(effect.clips, clip => Assert.InRange(clip.Length, 0.01f, 5)));
        // Reads the slots by reflection, so a newly added field without a sound fails here without
        // a change to the test.
        Assert.All(typeof(Sounds).GetFields(), slot => Assert.NotNull(slot.GetValue(SceneReferences.Sounds)));
        Assert.All(typeof(MenuSounds).GetFields(), slot => Assert.NotNull(slot.GetValue(SceneReferences.MenuSounds)));
        Assert.Equal(2, SceneReferences.Sounds.killSuccess!.soundEffects.Count);
        Assert.Equal(MixerChannel.Gameplay, Sounds.Find("AgentStep")!.mixerAttach);
        Assert.IsType<CustomSoundEffect>(SceneReferences.Sounds.levelCompleteUiSound);
    }

    /// <summary>
    /// Builds a scene around a main camera and enters it only when the camera is complete. The
    /// camera gets a plain music source unless addMusic is given, which then has to supply the
    /// music itself.
    /// </summary>
    void EnterScene(Action<SceneObject>? addMusic = null)
    {
        var scene = new Scene("Test");
        var eye = new SceneObject("Eye") { Tag = Camera.MainTag };
        eye.Add<Camera>();
        if (addMusic != null) addMusic(eye);
        else eye.Add<AudioSource>();
        scene.Add(eye);
        game.Scenes.Enter(scene);
    }

    /// <summary>
    /// All samples are zero; only their number matters, as it sets the clip's length.
    /// </summary>
    static AudioClip Clip(string name, float seconds) => new(name, new float[(int)(seconds * AudioClip.SampleRate)]);
}
