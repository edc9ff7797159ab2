/*
 * Builds the shredder scene and animates what goes into it. The template makes the machine, an
 * empty food holder at the mouth, two particle bursts and the onlookers, and stores the parts that
 * the methods move. Feed swaps the weapon model under the holder and drops it in, and Gulp
 * swallows it and throws scraps. Both animate the same holder, so each kills its running tweens
 * first. Frame turns the pupils independently of them.
 */
namespace Game;

/// <summary>The machine that shreds weapons. The last chosen weapon sticks in its mouth, and its eyes follow the pointer.</summary>
public sealed class PaperShredder : Component
{
    const float Size = 0.92f, Detail = 1.5f, FoodSize = 1.35f, DropHeight = 0.9f, DropSeconds = 0.25f, SwallowDepth = 1.1f, SwallowSeconds = 0.3f;
    const float GulpSwell = 0.1f, GulpSeconds = 0.55f, EyeReach = 0.055f, EyeRate = 12;

    static readonly Vector3 mouth = new(0.1f, 2.3f, 0.1f);
    static readonly Vector2 eyesOnCanvas = new(0.5f, 0.74f);

    public static readonly Template<PaperShredder> Template = new("Shredder", () =>
    {
        var root = new SceneObject("Shredder");
        var shredder = root.Add<PaperShredder>();
        shredder.body = OfficeRoof.Place(root, "PaperShredder", new(0, 0, 0.3f), 180, Size);
        shredder.pupils = shredder.body.Find("pupils")!;
        shredder.pupilsAt = shredder.pupils.LocalPosition;
        shredder.food = new("Food") { Parent = root, LocalPosition = mouth, LocalEulerAngles = new(40, -90, 0), LocalScale = new(FoodSize) };
        shredder.scraps = [Fly(root, "PaperStrip", 26, new(2.2f, 4.6f)), Fly(root, "Spring", 9, new(2.6f, 4.2f))];
        OfficeRoof.Place(root, "ScrapHeap", new(-3.95f, 0, -1.5f), 165);
        OfficeRoof.Friend(root, "GADGET", "HandsOnHips", new(-2.8f, 0, -0.9f), 158).Object.LocalScale = new(1.15f);
        OfficeRoof.Friend(root, "COWBOY", "HandsFolded", new(3.4f, 0, -1.1f), 196);
        OfficeRoof.Place(root, "Cat", new(4.15f, 0, -1.9f), 190, 1.1f);
        return root;
    });

    SceneObject body = null!, pupils = null!, food = null!;
    Particles[] scraps = [];
    Vector3 pupilsAt;

    public ItemWeapon? Food { get; private set; }

    public void Feed(ItemWeapon? weapon)
    {
        // Feeding the same weapon again must not restart the drop. After Gulp, Feed(null) also
        // stops here, so the swallow plays to its end.
        if (weapon == Food) return;
        Food = weapon;
        // An unfinished swallow would keep pulling the holder down and then destroy the new
        // weapon's model.
        Tween.Kill(food);
        food.DestroyChildren();
        if (weapon?.GetWeaponData() is not { } data) return;
        var shown = WeaponLooks.Build(data.look, weapon.rarity, Detail);
        shown.Parent = food;
        shown.Wake();
        food.LocalPosition = mouth + new Vector3(0, DropHeight, 0);
        food.MoveLocalTo(mouth, DropSeconds).With(Ease.InQuad).RealTime();
    }

    public void Gulp()
    {
        // Cleared at once, although the model stays until the swallow ends, so that the next Feed
        // isn't compared with a shredded weapon.
        Food = null;
        Tween.Kill([body, food]);
        // A killed punch can leave the body stretched, and the next punch would start from that
        // scale.
        body.LocalScale = new(Size);
        body.PunchScale(new(GulpSwell, -GulpSwell, GulpSwell), GulpSeconds, swingsPerSecond: 6).RealTime();
        food.MoveLocalTo(mouth - new Vector3(0, SwallowDepth, 0), SwallowSeconds).With(Ease.InQuad).RealTime().Then(food.DestroyChildren);
        foreach (var scrap in scraps) scrap.Play();
    }

    protected override void Enabled()
    {
        Food = null;
        food.DestroyChildren();
    }

    protected override void Frame()
    {
        // The offset from the eyes, in half screens. A pointer at the right edge at eye height
        // gives (0.5, 0) * 2 = (1, 0), the full reach; anything longer is cut to length 1.
        var way = (Input.Position / Screen.Size - eyesOnCanvas) * 2;
        if (way.Length() > 1) way = Vector2.Normalize(way);
        // The machine faces the player: its left is the player's right.
        var wanted = pupilsAt + new Vector3(-way.X, way.Y, 0) * EyeReach;
        // The cap at 1 keeps a long frame from overshooting. At 60 frames per second the pupils
        // cover 12 / 60 = 0.2 of the remaining way per frame.
        pupils.LocalPosition = Vector3.Lerp(pupils.LocalPosition, wanted, MathF.Min(Time.RealDelta * EyeRate, 1));
    }

    static Particles Fly(SceneObject root, string look, int count, Vector2 speed)
    {
        var flying = new SceneObject(look) { Parent = root, LocalPosition = mouth, LocalEulerAngles = new(-90, 0, 0) }.Add<Particles>();
        flying.Style = new()
        {
            Mesh = GameModels.Get(look).Mesh, Burst = count, Spread = 50, Speed = speed, Life = new(1.1f, 1.7f), Size = new(0.8f, 1.3f), Grows = 0.8f,
            Radius = 0.3f, Gravity = 6, Drag = 0.6f, Spin = 500,
        };
        (flying.PlaysOnEnable, flying.InRealTime) = (false, true);
        return flying;
    }
}
