namespace Game;

/// <summary>A sound that can muffle music and other effects for a moment when it starts.</summary>
public sealed class CustomSoundEffect : SoundEffect
{
    public bool makeSpaceForIt;
    public bool affectMusic = true;
    public bool affectSfx = true;

    /// <summary>The low-pass cutoff while other sounds are muffled, in Hz.</summary>
    public float _dipInFreq = 150;

    /// <summary>The low-pass cutoff afterwards, in Hz.</summary>
    public float _dipOutFreq = Mixer.OpenCutoff;

    /// <summary>How many seconds the cutoff takes to fall.</summary>
    public float _dipInDuration = 0.15f;

    /// <summary>How many seconds the cutoff takes to rise again.</summary>
    public float _dipOutDuration = 1;

    public override AudioSource? Play(float volume = 1)
    {
        if (makeSpaceForIt) StartDips();
        return base.Play(volume);
    }

    public override void PlayAt(Vector3 position, float volume = 1)
    {
        if (makeSpaceForIt) StartDips();
        base.PlayAt(position, volume);
    }

    void StartDips()
    {
        if (AudioManager.Instance?.mixer == null)
        {
            // There is no audio manager, or it has no mixer.
            Log.Error("Missing Mixer Reference on advanced SFX object");
            return;
        }
        if (affectMusic) Dip(GameMixer.MusicCutoff);
        if (affectSfx) Dip(GameMixer.UiOverrideCutoff);
    }

    void Dip(string cutoff) => GameMixer.Dip(cutoff, _dipInFreq, _dipInDuration, _dipOutDuration, restore: _dipOutFreq);
}
