namespace Game;

/// <summary>The mark on the ground under the enemy that the agent aims at. It is grey while the agent can't hit this enemy.</summary>
public sealed class EnemyIndicator : Component
{
    const float PopScale = 2, PopTime = 0.2f;

    public Color gray = Color.Hex("#C4CAFF").WithAlpha(0.35f);
    public Color targeted = SignalColors.Agency;

    public SceneObject? animTransform;

    public List<Entry> entries = [];

    bool canBeShot;

    public struct Entry
    {
        public Effect meshRenderer;

        /// <summary>In degrees a second.</summary>
        public float rotationSpeed;
    }

    public void SetState(bool canBeShot)
    {
        var couldBeShot = this.canBeShot;
        this.canBeShot = canBeShot;
        foreach (var entry in entries) entry.meshRenderer.Color = canBeShot ? targeted : gray;
        if (!canBeShot || couldBeShot || animTransform == null) return;
        Tween.Kill(animTransform);
        animTransform.LocalScale = new(PopScale);
        animTransform.ScaleTo(1, PopTime);
    }

    protected override void LateFrame()
    {
        foreach (var entry in entries)
            entry.meshRenderer.Object.LocalRotation *= Rotations.Yaw(entry.rotationSpeed * Time.Delta * (canBeShot ? 2 : 1));
    }
}
