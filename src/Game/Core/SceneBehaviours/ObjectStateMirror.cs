namespace Game;

/// <summary>Switches another object on and off with its own.</summary>
public sealed class ObjectStateMirror : Component
{
    public SceneObject? other;

    protected override void Enabled() => Switch(true);

    protected override void Disabled() => Switch(false);

    void Switch(bool on)
    {
        if (other.Exists()) other.Active = on;
    }
}
