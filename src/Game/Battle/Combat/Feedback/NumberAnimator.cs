/*
 * Animates the texts that pop up over fighters, with one subclass for each kind of movement. Setup
 * places a label through Appear, which also stamps the start time. Process then works from the age
 * and hides the object at the end of its life, which makes IsFree true again. Line must be set
 * before Setup, because Appear copies it to the outline.
 */
namespace Game;

/// <summary>A number or a word that floats over a fighter for a moment. Hidden ones are reused.</summary>
public abstract class NumberAnimator(DamageNumbersController.DamageNumberType type, Label text)
{
    const float HighestPlace = 0.84f;
    const float Height = 1.5f, Aside = 0.45f;
    const float MostExtraAside = 0.3f;

    protected readonly SceneObject number = text.Object;
    protected float startTime;
    public float Size = 1;

    public Color Line;

    public DamageNumbersController.DamageNumberType Type => type;

    public bool IsFree => !number.Active;

    protected float Age => Time.Now - startTime;

    public abstract void Setup(SceneObject anchor, string shown);

    public abstract void Process();

    protected void Appear(SceneObject anchor, string shown, float scale)
    {
        var eye = CameraController.Eye;
        startTime = Time.Now;
        (text.Text, text.Outline) = (shown, Line);
        number.Active = true;
        number.LocalScale = new(scale);
        // A long number must not cover the fighter.
        var aside = EitherSide(Aside + RandomSource.Range(0, MostExtraAside));
        // The text runs away from the fighter, whichever side it is on.
        text.Align = aside > 0 ? Align.Left : Align.Right;
        // Lands 1.25 to 1.4 or 1.6 to 1.75 m above the anchor, 0.45 to 0.75 m aside and one metre
        // nearer to the camera.
        number.Position = anchor.Position + Vector3.UnitY * (Height + EitherSide(RandomSource.Range(0.1f, 0.25f))) + eye.Right * aside - eye.Forward;
        number.Rotation = eye.Rotation;
        number.MoveToFront();
        StayBelowTheHeader();
    }

    void StayBelowTheHeader()
    {
        if (CameraController.Eye.Get<Camera>() is not { } camera) return;
        var seen = camera.WorldToViewport(number.Position);
        // Only the height in the picture changes; the sideways place and the distance from the
        // camera stay.
        if (seen.Y > HighestPlace) number.Position = camera.ViewportToWorld(seen with { Y = HighestPlace });
    }

    protected static float EitherSide(float value) => RandomSource.Range(0, 2) == 0 ? value : -value;
}

/// <summary>The damage of a hit, or a word. It appears large and tilted, then quickly shrinks and turns upright.</summary>
public sealed class PopNumberAnimator(DamageNumbersController.DamageNumberType type, Label text) : NumberAnimator(type, text)
{
    const float Life = 0.375f, SnapsPerSecond = 8;
    const float LeastTilt = 5, MostTilt = 12;

    Quaternion uprightRotation = Quaternion.Identity, tiltRotation = Quaternion.Identity;

    bool IsCritical => Type == DamageNumbersController.DamageNumberType.CRITICAL;

    public override void Setup(SceneObject anchor, string shown)
    {
        // The same scales as at the start of Process, so the first step doesn't jump.
        Appear(anchor, shown, Size * (IsCritical ? 3 : 2.5f));
        uprightRotation = CameraController.Eye.Rotation;
        tiltRotation = uprightRotation * Rotations.About(Vector3.UnitZ, EitherSide(RandomSource.Range(LeastTilt, MostTilt)));
    }

    public override void Process()
    {
        // The snap takes 1/8 s, and the number then rests upright until its life ends at 0.375 s.
        // The ease starts slowly: halfway through the snap, the share is only 0.5^4 = 0.0625.
        var share = Ease.InQuart.Evaluate(Math.Clamp(Age * SnapsPerSecond, 0, 1));
        number.LocalScale = new(Size * (IsCritical ? share.Lerp(3, 1.25f) : share.Lerp(2.5f, 1)));
        number.Rotation = Quaternion.Lerp(tiltRotation, uprightRotation, share);
        if (Age >= Life) number.Active = false;
    }
}

/// <summary>Regained health. It rises, sinks back a little and disappears.</summary>
public sealed class HealNumberAnimator(DamageNumbersController.DamageNumberType type, Label text) : NumberAnimator(type, text)
{
    const float Life = 0.7f;
    const float Rise = 60, Swing = 1.45f;

    Vector3 basePosition;

    public override void Setup(SceneObject anchor, string shown)
    {
        Appear(anchor, shown, scale: 0);
        // Taken after Appear, which may have lowered the number to keep it below the header.
        basePosition = number.LocalPosition;
    }

    public override void Process()
    {
        var share = Math.Clamp(Age / Life, 0, 1);
        // The sine peaks at a share of 1.45 / 2 = 0.725 with the full rise of 60, then falls to
        // about 50 at the end.
        number.LocalPosition = basePosition + number.Up * (Rise * MathF.Sin(share * MathF.PI / Swing));
        // Grows during the first tenth of its life and shrinks during the last.
        number.LocalScale = new(share < 0.5f ? share.RemapClamped(0, 0.1f, 0, 1) : share.RemapClamped(0.9f, 1, 1, 0));
        if (Age >= Life) number.Active = false;
    }
}

/// <summary>The damage of poison. It wobbles upwards.</summary>
public sealed class PoisonNumberAnimator(DamageNumbersController.DamageNumberType type, Label text) : NumberAnimator(type, text)
{
    const float Life = 0.7f;
    const float Rise = 250, Wobble = 150;

    /// <summary>
    /// Begins at scale 0, so nothing shows until Process makes it grow.
    /// </summary>
    public override void Setup(SceneObject anchor, string shown) => Appear(anchor, shown, scale: 0);

    public override void Process()
    {
        var share = Math.Clamp(Age / Life, 0, 1);
        // Numbers that appear at different times wobble differently.
        var aside = MathF.Sin(startTime * 100000 + Time.Now * 10);
        // Adds to the current position, unlike the healing number, so Process must run once a
        // frame. A whole life gives a rise of about 250 * 0.7 = 175.
        number.LocalPosition += (number.Up * Rise + number.Right * (Wobble * aside)) * Time.Delta;
        number.LocalScale = new(share < 0.5f ? share.RemapClamped(0, 0.1f, 0, 1) : share.RemapClamped(0.8f, 1, 1, 0));
        if (Age >= Life) number.Active = false;
    }
}
