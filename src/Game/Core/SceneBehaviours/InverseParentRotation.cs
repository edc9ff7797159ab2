namespace Game;

/// <summary>Takes back the turn of its parent.</summary>
public sealed class InverseParentRotation : Component
{
    SceneObject? parent;

    protected override void Created() => parent = Object.Parent;

    protected override void LateFrame()
    {
        if (parent.Exists()) Object.LocalRotation = Quaternion.Inverse(parent.LocalRotation);
    }
}
