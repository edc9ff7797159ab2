/*
 * Turns the events of an animation clip into sounds: OnClipEvent picks the method whose name the
 * event carries, and the event's asset names the effect or the group slot to play.
 */
namespace Game;

/// <summary>Plays the sounds that are named in an animation's events.</summary>
public sealed class AnimationSound : Component, IClipEvents
{
    public void PlaySoundEffect(SoundEffect? effect) => effect?.Play(1);

    public void PlaySoundEffect3D(SoundEffect? effect) => effect?.PlayAt(Object.Position, 1);

    public void PlaySoundGroup(SoundGroup? group) => group?.Play();

    public void PlaySoundGroup3D(SoundGroup? group) => group?.PlayAt(Object.Position);

    /// <summary>
    /// Another slot gives null, so its event stays silent without a warning, unlike an unknown
    /// effect name, which Sounds.Find logs.
    /// </summary>
    static SoundGroup? Group(string? slot) => slot switch
    {
        nameof(Sounds.enemyAlerted) => SceneReferences.Sounds.enemyAlerted,
        nameof(Sounds.killSuccess) => SceneReferences.Sounds.killSuccess,
        _ => null,
    };

    public void OnClipEvent(string name, int number, string? asset)
    {
        // The events carry these method names as text, so renaming a method also changes which
        // events it answers.
        switch (name)
        {
            case nameof(PlaySoundEffect): PlaySoundEffect(Sounds.Find(asset)); break;
            case nameof(PlaySoundEffect3D): PlaySoundEffect3D(Sounds.Find(asset)); break;
            case nameof(PlaySoundGroup): PlaySoundGroup(Group(asset)); break;
            case nameof(PlaySoundGroup3D): PlaySoundGroup3D(Group(asset)); break;
        }
    }
}
