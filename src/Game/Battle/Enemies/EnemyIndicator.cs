namespace Game;

/// <summary>The mark on the ground under the enemy that the agent aims at. The mark is grey if the agent can't hit the enemy.</summary>
public sealed class EnemyIndicator : Component
{
    const float PopScale = 2, PopTime = 0.2f;

    public Color gray = Color.Hex("#C4CAFF").WithAlpha(0.35f);
    public Color targeted = SignalColors.Agency;

    public SceneObject? animTransform;

    public List<Entry> entries = [];

    bool isTargeted;

    public struct Entry
    {
        public Effect meshRenderer;

        /// <summary>In degrees a second. Under an enemy that the agent can hit, the speed is doubled.</summary>
        public float rotationSpeed;
    }

    public void SetState(bool isTarget)
    {
        var wasTargeted = isTargeted;
        isTargeted = isTarget;
        foreach (var entry in entries) entry.meshRenderer.Color = isTarget ? targeted : gray;
        if (!isTarget || wasTargeted || animTransform == null) return;
        Tween.Kill(animTransform);
        animTransform.LocalScale = new(PopScale);
        animTransform.ScaleTo(1, PopTime);
    }

    protected override void LateFrame()
    {
        foreach (var entry in entries)
            entry.meshRenderer.Object.LocalRotation *= Rotations.Yaw(entry.rotationSpeed * Time.Delta * (isTargeted ? 2 : 1));
    }
}
