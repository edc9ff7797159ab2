namespace Game;

public enum MixerChannel
{
    /// <summary>The interface: nothing muffles it.</summary>
    Interface,
    /// <summary>Steps, shots and hits. They are muffled during a pause, while the agent is hurt, and by louder sounds.</summary>
    Gameplay,
    /// <summary>Explosions and specials, which muffle the other sounds of a fight.</summary>
    Loud,
    /// <summary>The world's music.</summary>
    Music,
    MenuMusic,
}

/// <summary>The groups of the mixer, and the names of the mixer's settings that the game changes.</summary>
public static class GameMixer
{
    /// <summary>Settings for muffling, in Hz. A lower value muffles more.</summary>
    public const string MusicCutoff = "musicCutoff", GamePlayCutoff = "gamePlayCutoff", UiOverrideCutoff = "UiOverrideCutoff",
        HealthMuffleFreq = "healthMuffleFreq", MenuMusicCutoff = "menuMusicCutoff";

    /// <summary>Level of everything that belongs to the game scene, in dB: 0 is full, -80 is silent.</summary>
    public const string GamesceneVol = "GamesceneVol";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public readonly Mixer mixer = Mixer.Current;
        public readonly Dictionary<MixerChannel, MixerGroup> groups = [];

        public State()
        {
            var game = mixer.AddGroup("Game", level: GamesceneVol);
            var loud = mixer.AddGroup("Loud", game, [GamePlayCutoff]);
            groups[MixerChannel.Interface] = mixer.AddGroup("Interface");
            groups[MixerChannel.Loud] = loud;
            groups[MixerChannel.Gameplay] = mixer.AddGroup("Gameplay", loud, [HealthMuffleFreq, UiOverrideCutoff]);
            groups[MixerChannel.Music] = mixer.AddGroup("Music", game, [MusicCutoff]);
            groups[MixerChannel.MenuMusic] = mixer.AddGroup("MenuMusic", null, [MenuMusicCutoff]);
        }
    }

    public static Mixer Master => state.Value.mixer;

    public static MixerGroup Group(MixerChannel channel) => state.Value.groups[channel];

    /// <summary>Lowers a cutoff and raises it again.</summary>
    /// <param name="hold">Seconds for which the cutoff stays low.</param>
    public static Tween Dip(string cutoff, float dip, float restore, float dipSeconds, float restoreSeconds, float hold = 0) => Tween.Sequence(null)
        .Append(Master.Turn(cutoff, dip, dipSeconds)).Wait(hold).Append(Master.Turn(cutoff, restore, restoreSeconds)).With(Ease.InSine);
}
