namespace Game;

/// <summary>Sounds whenever its object is switched on, and makes room for it.</summary>
public sealed class SfxOnEnable : Component
{
    public SoundEffect? onEnableSfx;

    protected override void Enabled()
    {
        if (onEnableSfx == null) return;
        onEnableSfx.Play(1);
        SceneReferences.Audio?.MuffleDip(5000, Mixer.OpenCutoff, 0.1f, 0.75f);
    }
}
