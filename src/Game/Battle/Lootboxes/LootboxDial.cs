/*
 * Draws the progress that Lootbox passes to Show as a radial fill, with a padlock while the box is
 * locked. Create takes a dial from the shared template and leaves it inactive; Show then switches
 * it on and off, places it above the box and turns it with the camera. Vanish shrinks it away when
 * the box opens.
 */
namespace Game;

/// <summary>Floats above a box and fills while the agent opens it. It steps aside when it would cover the agent.</summary>
public sealed class LootboxDial : Component
{
    public const float RisenAt = 0.1f;

    const float Size = 100, Thickness = 15, Shown = 0.001f, VanishSeconds = 0.15f;

    /// <summary>Metres from the floor to the dial.</summary>
    const float Height = 2.3f;

    const float MostAside = 1.2f, StepAsidePace = 10;

    public Image fill = null!;
    public SceneObject padlock = null!;

    Lootbox box = null!;
    float aside;

    static readonly Template<LootboxDial> template = new(nameof(LootboxDial), static () =>
    {
        var root = new SceneObject { Layer = Visual.CanvasLayer };
        root.Add<Rect>().Size = new(Size);
        var dial = root.Add<LootboxDial>();
        var ground = root.Add<Image>();
        ground.Color = Theme.Ink.WithAlpha(0.8f);
        ground.Corner = Size / 2;
        ground.TakesPointer = false;
        dial.fill = root.Get<Rect>()!.Cover(9).Object.Add<Image>();
        dial.fill.Shape = QuadShape.Arc;
        dial.fill.Fill = ImageFill.Radial;
        dial.fill.Count = Thickness;
        dial.fill.TakesPointer = false;
        dial.fill.Color = Color.Hex("#FFD86A");
        dial.padlock = root.Get<Rect>()!.Icon(Icon.Of("Lock"), Size * 0.5f).Object;
        return root;
    });

    public static LootboxDial Create(Lootbox box)
    {
        var dial = template.Create(SceneReferences.WorldCanvas);
        dial.box = box;
        dial.Object.Active = false;
        return dial;
    }

    public void Show(float progress, bool isLocked)
    {
        var sounds = SceneReferences.Sounds;
        // The start and stop sounds play only when the active state changes, not in every frame.
        if (Object.Active && progress <= 0)
        {
            Object.Active = false;
            sounds.lootboxUIStop?.Play();
        }
        else if (!Object.Active && progress > Shown)
        {
            Object.Active = true;
            sounds.lootboxUIStart?.Play();
        }
        if (!Object.Active) return;
        fill.FillAmount = progress;
        padlock.Active = isLocked;
        // Height and scale both follow this value over the first tenth of progress. At 0.05 the
        // ratio is 0.5, which OutQuad eases to 0.75, so the dial is 1.725 metres up at three
        // quarters of its size.
        var risen = Ease.OutQuad.Evaluate(Math.Clamp(progress / RisenAt, 0, 1));
        Object.Rotation = CameraController.Eye.Rotation;
        var above = box.Object.Position + Vector3.UnitY * (Height * risen);
        var agent = SceneReferences.Player;
        // The dial moves to the side away from the agent. The test uses the unshifted point above
        // the box, so the dial's own step aside cannot change the answer and make it swing back
        // and forth.
        var wanted = !InPicture.Covers(agent, above, new(Size / DropLabel.UnitsPerMetre)) ? 0
            : agent!.Object.Position.X > above.X ? -MostAside : MostAside;
        // Capping the share at 1 keeps a long frame from overshooting the target.
        aside += (wanted - aside) * Math.Min(Time.Delta * StepAsidePace, 1);
        Object.Position = above + Vector3.UnitX * aside;
        Object.LocalScale = new(risen);
    }

    public void Vanish() => Object.ScaleTo(0, VanishSeconds).With(Ease.InQuad).Then(() => Object.Active = false);
}
