namespace Game;

public enum MixerChannel
{
    Interface,
    /// <summary>Steps, shots and hits.</summary>
    Gameplay,
    /// <summary>Explosions and warnings. They stay clear when low health muffles the steps and shots.</summary>
    Loud,
    /// <summary>The music of a stage.</summary>
    Music,
    MenuMusic,
}

/// <summary>Creates a group in the mixer for each kind of sound. The constants name the settings that muffle a group or change its volume.</summary>
public static class GameMixer
{
    /// <summary>The names of the settings that muffle groups. Each setting is a frequency in Hz: a lower frequency muffles more.</summary>
    public const string MusicCutoff = "musicCutoff", GamePlayCutoff = "gamePlayCutoff", UiOverrideCutoff = "UiOverrideCutoff",
        HealthMuffleFreq = "healthMuffleFreq", MenuMusicCutoff = "menuMusicCutoff";

    /// <summary>The name of the volume setting for the sounds and music of a stage. The volume is in dB.</summary>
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

    /// <summary>Muffles a group of sounds for a moment.</summary>
    public static Tween Dip(string cutoff, float dip, float dipSeconds, float restoreSeconds, float hold = 0, float restore = Mixer.OpenCutoff) =>
        Tween.Sequence(null).Append(Master.Turn(cutoff, dip, dipSeconds)).Wait(hold).Append(Master.Turn(cutoff, restore, restoreSeconds))
            .With(Ease.InSine);
}
