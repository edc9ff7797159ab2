/*
 * Turns hits and plain texts into floating labels in two ways. ShowDamageNumbers picks either the
 * headshot label, which is pooled and moved by tweens, or a number, which SpawnText hands to a
 * NumberAnimator. The animators stay in a list: Frame processes the busy ones, and SpawnText
 * reuses a free one of the same type before CreateAnimator makes another.
 */
namespace Game;

/// <summary>Shows a number above a fighter that loses or regains health.</summary>
public sealed partial class DamageNumbersController : Component
{
    public enum DamageNumberType
    {
        DEFAULT = 0,
        CRITICAL = 1,
        HEAL = 2,
        POISON = 3,
    }

    const float LabelHeight = 4;

    static readonly Color playerDamageOutline = Color.Hex("#D8202E");

    const float DamageOverTimeSize = 0.55f;

    /// <summary>
    /// CreateAnimator reads these colours once for each new animator, so a change at run time does
    /// not reach labels that already exist.
    /// </summary>
    public Color colorRegular = Color.White;
    public Color colorCritical = new(1, 0.92f, 0.016f);
    public Color colorHeal = new(0, 1, 0);
    public Color colorPoison = new(0, 1, 0);
    readonly List<NumberAnimator> animators = [];

    public void ShowDamageNumbers(SceneObject anchor, HitInfo hit, Actor? target, bool headshotAllowed)
    {
        if (hit.isLethal && headshotAllowed && !(target is Enemy enemy && enemy.IsMiniboss()))
        {
            SpawnHeadshotLabel(anchor);
            return;
        }
        var value = hit.GetTotalDamage();
        // The order matters: a negative total counts as healing even if the hit is also critical,
        // and a critical poison hit is shown as critical.
        var type = value < 0 ? DamageNumberType.HEAL
            : hit.isCrit ? DamageNumberType.CRITICAL
            : hit.damageKind == DamageKind.Poison ? DamageNumberType.POISON : DamageNumberType.DEFAULT;
        // The sign is turned round: damage of 12.4 shows "-12", and healing with a total of -5
        // shows "5".
        SpawnText(anchor, ((int)MathF.Round(-value)).ToString(), type, hit.isDamageOverTime ? DamageOverTimeSize : 1,
            target is Player && value >= 0 ? playerDamageOutline : null);
    }

    public void SpawnText(SceneObject anchor, string text, DamageNumberType type = DamageNumberType.DEFAULT, float size = 1, Color? outline = null)
    {
        // The type must match because CreateAnimator fixes the text colour and the animator class
        // by it. Size and outline are set anew for each use.
        var animator = animators.Find(animator => animator.Type == type && animator.IsFree) ?? CreateAnimator(type);
        (animator.Size, animator.Line) = (size, outline ?? Theme.Ink);
        animator.Setup(anchor, text);
    }

    public void SpawnHeadshotLabel(SceneObject anchor)
    {
        var label = ObjectPool.Get(FloatingTexts.Headshot);
        label.Parent = SceneReferences.WorldCanvas;
        label.Position = anchor.Position + new Vector3(0, LabelHeight, 0);
        label.Rotation = CameraController.Eye.Rotation;
        label.LocalScale = new(3);
        var face = label.GetInChildren<Graphic>()!;
        // A label from the pool may still be at 0 from its last fade.
        face.Color = face.Color.WithAlpha(1);
        Tween.Sequence(label)
            .Append(label.ScaleTo(1, 0.2f).With(Ease.OutCubic))
            .Wait(0.2f)
            .Append(label.MoveBy(Vector3.UnitY, 0.8f).With(Ease.InCubic))
            .Call(() => label.Active = false);
        // The fade ends at 0.95 + 0.25 = 1.2 s, just when the sequence (0.2 + 0.2 + 0.8) switches
        // the label off. Change both together.
        face.FadeTo(0, 0.25f).After(0.95f);
    }

    protected override void Frame()
    {
        foreach (var animator in animators)
            if (!animator.IsFree) animator.Process();
    }

    NumberAnimator CreateAnimator(DamageNumberType type)
    {
        var text = FloatingTexts.Number.Create(Object).GetInChildren<Label>(inactiveToo: true)!;
        (text.Color, text.Foot) = (ColorOf(type), null);
        NumberAnimator animator = type switch
        {
            DamageNumberType.HEAL => new HealNumberAnimator(type, text),
            DamageNumberType.POISON => new PoisonNumberAnimator(type, text),
            _ => new PopNumberAnimator(type, text),
        };
        animators.Add(animator);
        return animator;
    }

    Color ColorOf(DamageNumberType type) => type switch
    {
        DamageNumberType.CRITICAL => colorCritical,
        DamageNumberType.HEAL => colorHeal,
        DamageNumberType.POISON => colorPoison,
        _ => colorRegular,
    };
}
