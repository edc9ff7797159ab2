namespace Game;

/// <summary>Shows short texts above the agent's head, such as the reason why the agent doesn't shoot. The latest text moves with the agent.</summary>
public sealed class FloatingTextController : Component
{
    const float Rise = 0.8f, RiseTime = 1;
    const float FadeTime = 0.5f;

    SceneObject? last;
    Vector3 agentAt;

    /// <summary>Hides the latest floating text early, if it says <paramref name="text"/>.</summary>
    public void TakeBack(string text)
    {
        if (last is not { Active: true } || last.GetInChildren<Label>() is not { } label || label.Text != text) return;
        Tween.Kill(last, label);
        last.Active = false;
    }

    public void Show(Vector3 position, string text)
    {
        var shown = ObjectPool.Get(FloatingTexts.Notice);
        last = shown;
        var label = shown.GetInChildren<Label>()!;
        label.Text = text;
        label.Color = label.Color.WithAlpha(1);
        shown.Parent = SceneReferences.WorldCanvas;
        shown.LocalScale = Vector3.One;
        shown.Rotation = CameraController.Eye.Rotation;
        shown.Position = KeepInWindow(position, label.PreferredWidth * shown.Scale.X / 2);
        shown.MoveBy(new(0, Rise, 0), RiseTime);
        label.FadeTo(0, FadeTime).After(RiseTime - FadeTime).Then(() => shown.Active = false);
    }

    protected override void LateFrame()
    {
        if (SceneReferences.Player is not { Object.Position: var place }) return;
        if (last is { Active: true }) last.Position += place - agentAt;
        agentAt = place;
    }

    /// <summary>Moves the middle of a text if the text would reach beyond the window's sides, or rise beyond its top.</summary>
    static Vector3 KeepInWindow(Vector3 middle, float halfWidth)
    {
        var eye = CameraController.Eye;
        var seen = eye.InverseTransformPoint(middle);
        var edge = seen.Z * Camera.Main!.Reach;
        var mostAside = MathF.Max(edge.X - halfWidth, 0);
        return eye.TransformPoint(seen with { X = Math.Clamp(seen.X, -mostAside, mostAside), Y = MathF.Min(seen.Y, edge.Y - Rise) });
    }
}
