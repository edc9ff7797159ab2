namespace Game;

public enum FlyingKind
{
    CASH,
    GEMS,
    XP,

    /// <summary>Season stars.</summary>
    PASS_XP,
}

/// <summary>A header or a button whose numbers rise as rewards reach it. The player owns the rewards already.</summary>
public interface IRewardHeader
{
    /// <summary>Null for rewards that are not shown here.</summary>
    Component? GetTarget(FlyingKind kind);

    /// <summary>Called when rewards are on their way: the number does not change until the rewards arrive.</summary>
    void Hold(FlyingKind kind);

    void Add(FlyingKind kind, int amount);

    /// <summary>Called when all rewards have arrived: the counter shows the player's true amount again.</summary>
    void Settle(FlyingKind kind);
}

/// <summary>An icon that flies to a counter. A reward flies as several icons, each with a share of the amount.</summary>
public sealed class FlyingUIElement : Component
{
    const float Size = 130, PopScale = 1.5f, PopSeconds = 0.1f, CalmSeconds = 0.25f, FlightSeconds = 0.6f, ShrinkSeconds = 0.12f;

    /// <summary>How far an icon's path may bend aside, in canvas units.</summary>
    const float Swerve = 420;

    /// <summary>How far an icon turns on its way, in degrees.</summary>
    const float Spin = 200;

    const int MostIcons = 50;
    const float SpawnSeconds = 1;

    /// <summary>How many icons of each kind are still on their way in this scene.</summary>
    sealed class Flights : Component
    {
        public readonly int[] left = new int[Enum.GetValues<FlyingKind>().Length];
    }

    /// <summary>Lets a reward fly to its counter, as icons that appear within a circle.</summary>
    /// <param name="diameter">the diameter of the circle, as a share of the canvas's height</param>
    /// <param name="height">the height of the circle's middle: 0 is the foot of the canvas, 1 its top</param>
    public static void SpawnCircle(FlyingKind kind, int amount, float diameter = 0.5f, int maxCoins = MostIcons, float height = 0.5f) =>
        Spawn(kind, amount, maxCoins, root =>
        {
            var (sin, cos) = MathF.SinCos(RandomSource.Range(0, MathF.Tau));
            var away = diameter / 2 * RandomSource.Value * Screen.Height;
            return root.TransformPoint(new(cos * away, (height - 0.5f) * Screen.Height + sin * away, 0));
        });

    /// <summary>Lets a reward fly to its counter, as icons that appear over an element, such as the cell that shows the reward.</summary>
    public static void SpawnRectTransform(FlyingKind kind, int amount, Rect over, int maxCoins = MostIcons) =>
        Spawn(kind, amount, maxCoins,
            _ => over.Object.TransformPoint(new(RandomSource.Range(over.Min.X, over.Max.X), RandomSource.Range(over.Min.Y, over.Max.Y), 0)));

    public static bool IsFlying(FlyingKind kind) => SceneReferences.UIDirector?.Get<Flights>()?.left[(int)kind] > 0;

    public static bool AreFlying => SceneReferences.UIDirector?.Get<Flights>() is { } flights && Array.Exists(flights.left, static left => left > 0);

    static void Spawn(FlyingKind kind, int amount, int maxCoins, Func<SceneObject, Vector3> place)
    {
        if (amount <= 0 || SceneReferences.UIDirector is not { } director) return;
        var header = director.Object.AllInChildren<IRewardHeader>().Find(one => one.GetTarget(kind) != null);
        if (header == null) return;
        var icons = Math.Clamp(amount, 1, Math.Max(maxCoins, 1));
        director.Object.GetOrAdd<Flights>().left[(int)kind] += icons;
        header.Hold(kind);
        for (var i = 0; i < icons; i++)
        {
            var share = amount / icons + (i == icons - 1 ? amount % icons : 0);
            director.AfterReal(i * SpawnSeconds / icons, () => Create(director, place(director.Object)).Fly(kind, share, header));
        }
    }

    static FlyingUIElement Create(UIDirector director, Vector3 at)
    {
        var icon = director.Rect.Child(nameof(FlyingUIElement)).Sized(Size, Size);
        icon.Object.Position = at;
        icon.Object.Add<Image>().TakesPointer = false;
        var element = icon.Object.Add<FlyingUIElement>();
        icon.Object.Wake();
        return element;
    }

    void Fly(FlyingKind kind, int share, IRewardHeader header)
    {
        var sounds = SceneReferences.MenuSounds;
        var (look, spawned, reached) = kind switch
        {
            FlyingKind.CASH => ("Cash", sounds.flyingElemementSpawn, sounds.flyingCashReach),
            FlyingKind.GEMS => ("Gems", sounds.flyingElemementSpawn, sounds.flyingGemsReach),
            _ => (kind == FlyingKind.XP ? "Experience" : "SeasonStar", sounds.xpSpawn, sounds.xpCount),
        };
        Get<Image>()!.Icon = Icon.Of(look);
        spawned?.Play();

        var (from, to) = (Object.Position, header.GetTarget(kind)!.Rect.Center);
        var aside = Object.Parent!.TransformDirection(new(RandomSource.Range(-Swerve, Swerve), RandomSource.Range(-Swerve, Swerve),
            0)) / Canvas.UnitsPerMetre;
        Object.LocalScale = default;
        Tween.Sequence(owner: Object)
            .Append(Object.ScaleTo(PopScale, PopSeconds).With(Ease.InQuart))
            .Append(Object.ScaleTo(1, CalmSeconds).With(Ease.OutQuart))
            .Append(Object.MoveAlong([Vector3.Lerp(from, to, 0.3f) + aside, to], FlightSeconds).With(Ease.InQuad))
            .Join(Object.TurnBy(new(0, 0, aside.X > 0 ? -Spin : Spin), FlightSeconds))
            .Append(Object.ScaleTo(0, ShrinkSeconds))
            .Call(() => Arrive(kind, share, header, reached)).RealTime();
    }

    void Arrive(FlyingKind kind, int share, IRewardHeader header, SoundEffect? reached)
    {
        reached?.Play();
        if (--Object.Parent!.Get<Flights>()!.left[(int)kind] > 0) header.Add(kind, share);
        else header.Settle(kind);
        Object.Destroy();
    }
}
