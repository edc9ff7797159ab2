/*
 * Shows a counter on the world canvas that follows the gate. LateFrame does nearly all the work:
 * it picks a side, places the sign, turns it to the camera and sets its opacity, then compares the
 * count with the last one. The text and the pop change only when the count does, and a count of 0
 * fades the sign out.
 */
namespace Game;

/// <summary>A sign beside the shut gate. It tells how many enemies are left, or that a box must be opened.</summary>
public sealed class GateSign : Component
{
    const float Height = 62, Pop = 1.35f, PopTime = 0.25f, FadeTime = 0.3f, StepAsidePace = 10;

    /// <summary>How far the sign's edge is from the middle of the gate, where the padlock hangs.</summary>
    const float BesidePadlock = 0.55f;

    static readonly Template template = new(nameof(GateSign), static () =>
    {
        var root = new SceneObject(nameof(GateSign)) { Layer = Visual.CanvasLayer };
        root.Add<CanvasGroup>();
        var card = root.Add<Rect>().Row().Padded(20, 8);
        card.Ground(Color.Hex("#7A2333"), Color.Hex("#4A1226"), Height / 2).Edged(SignalColors.Company, 3);
        card.Label(TextLook.Number with { Size = 36 });
        return root;
    });

    /// <summary>
    /// Shares the counter with the number of enemies, so it must stay negative; 0 already means
    /// that there is nothing to show.
    /// </summary>
    const int OnlyBox = -1;

    SceneObject sign = null!;
    CanvasGroup group = null!;
    Rect card = null!;
    Label label = null!;
    /// <summary>
    /// Null until the first LateFrame, so the first text appears without a pop.
    /// </summary>
    int? left;

    /// <summary>1 to the right of the gate, -1 to the left.</summary>
    float side = 1;

    protected override void Created()
    {
        sign = template.Create(SceneReferences.WorldCanvas);
        group = sign.Get<CanvasGroup>()!;
        label = sign.GetInChildren<Label>()!;
        card = label.Object.Parent!.Get<Rect>()!;
    }

    protected override void LateFrame()
    {
        // The sign changes sides while it would cover the agent.
        var size = card.Size / DropLabel.UnitsPerMetre;
        var beside = new Vector3(BesidePadlock + size.X / 2, 1.75f, -0.6f);
        // Tests the right-hand place, not where the sign is now. Otherwise moving aside would
        // itself end the reason to move.
        var mayStay = !InPicture.Covers(SceneReferences.Player, Object.TransformPoint(beside), size);
        // At 60 frames per second, this covers a sixth of the remaining way per frame. The cap at
        // 1 prevents overshooting in frames longer than 0.1 s.
        side += ((mayStay ? 1 : -1) - side) * Math.Min(Time.Delta * StepAsidePace, 1);
        var place = Object.TransformPoint(beside with { X = side * beside.X });
        sign.Position = InPicture.Hold(place, size.X);
        sign.Active = !IsMinibossBeingIntroduced();
        sign.Rotation = CameraController.Eye.Rotation;
        var stage = SceneReferences.LevelController?.currentStage;
        var count = stage is { WaitsForLoot: true } ? OnlyBox : stage?.CountLeft() ?? 0;
        // At 0 the alpha is left alone, because the fade started below is changing it.
        if (count != 0)
        {
            var opacity = !InPicture.Shows(Object.Position) || IsBehindHeaders() ? 0 : CoversEnemy(stage!, size) ? InPicture.OverFighter : 1;
            group.Alpha += (opacity - group.Alpha) * Math.Min(Time.Delta * StepAsidePace, 1);
        }
        if (count == left) return;
        var isNews = left != null;
        left = count;
        if (count == 0)
        {
            group.FadeTo(0, FadeTime).RealTime();
            return;
        }
        label.Text = LocalizedUIText.GetString(count == OnlyBox ? "gate_box" : "gate_left", count);
        if (!isNews) return;
        Tween.Kill(sign);
        sign.LocalScale = new(Pop);
        sign.ScaleTo(1, PopTime).With(Ease.OutBack).RealTime();
    }

    protected override void Destroyed()
    {
        // The sign hangs under the world canvas, not under this object, so it has to be destroyed
        // separately.
        if (sign.Exists()) sign.Destroy();
    }

    bool CoversEnemy(Stage stage, Vector2 size)
    {
        foreach (var enemy in stage.enemies)
            if (enemy.Exists() && enemy.alive && InPicture.Covers(enemy, sign.Position, size)) return true;
        return false;
    }

    bool IsBehindHeaders() =>
        Camera.Main is { } eye && eye.WorldToScreen(sign.Position).Y > Screen.WindowHighest.Y - EnemyArrows.CoveredHeight - Height;

    /// <summary>
    /// False when the stage has no miniboss or its header is not there, so the sign is not hidden
    /// then.
    /// </summary>
    static bool IsMinibossBeingIntroduced() => SceneReferences.LevelController?.currentStage?.GetMiniboss() != null
        && SceneReferences.UIDirector?.GetHeader<HeaderMiniboss>() is { } header && !header.IsAnimatedIn();
}
