namespace Game;

/// <summary>Several sound effects that are played at the same time.</summary>
public sealed class SoundGroup
{
    public List<SoundEffect?> soundEffects = [];

    public float volume = 1;

    public void Play()
    {
        foreach (var effect in soundEffects) effect?.Play(volume);
    }

    public void PlayAt(Vector3 position)
    {
        foreach (var effect in soundEffects) effect?.PlayAt(position, volume);
    }
}
