namespace Game;

/// <summary>What lies over the battle while it is fought.</summary>
[KnownIn(SceneKind.Game)]
public sealed partial class Gameplay : UIPanel
{
    // It is there at once: whoever fights cannot wait for a fade.

    public override void ShowAnimation(bool withAnimation) => base.ShowAnimation(withAnimation: false);

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);
}
