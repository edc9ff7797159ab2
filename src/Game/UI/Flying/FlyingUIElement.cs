namespace Game;

/// <summary>
/// An icon that flies to a counter after a reward, and raises the number there. What covers the counter's screen also covers the icon.
/// </summary>
public sealed partial class FlyingUIElement : Component
{
    const float Size = 130, PopScale = 1.5f, PopSeconds = 0.1f, CalmSeconds = 0.25f, FlightSeconds = 0.6f, ShrinkSeconds = 0.12f;

    const float MostSwerve = 420;
    const float SpinDegrees = 200;

    const int MostIcons = 50;
    const float SpawnSeconds = 1;

    sealed class Flights : Component
    {
        public readonly int[] flying = new int[Enum.GetValues<FlyingKind>().Length];
    }

    /// <summary>Makes icons appear at random places in a circle and fly to their counter.</summary>
    /// <param name="diameter">1 is a circle as high as the screen</param>
    /// <param name="height">where the circle's centre is: 0 is the bottom of the screen, 1 the top</param>
    public static void SpawnCircle(FlyingKind kind, int amount, float diameter = 0.5f, int maxCoins = MostIcons, float height = 0.5f) =>
        Spawn(kind, amount, maxCoins, root =>
        {
            var (sin, cos) = MathF.SinCos(RandomSource.Range(0, MathF.Tau));
            var away = diameter / 2 * RandomSource.Value * Screen.Height;
            return root.TransformPoint(new(cos * away, (height - 0.5f) * Screen.Height + sin * away, 0));
        });

    /// <summary>Makes experience or season stars appear a little above the screen's middle and fly to their counter.</summary>
    public static void SpawnExperience(FlyingKind kind, int amount) => SpawnCircle(kind, amount, diameter: 0.3f, maxCoins: 20, height: 0.665f);

    /// <summary>Makes icons appear at random places over an element and fly to their counter.</summary>
    public static void SpawnRectTransform(FlyingKind kind, int amount, Rect over, int maxCoins = MostIcons) =>
        Spawn(kind, amount, maxCoins,
            _ => over.Object.TransformPoint(new(RandomSource.Range(over.Min.X, over.Max.X), RandomSource.Range(over.Min.Y, over.Max.Y), 0)));

    /// <summary>Makes cash or gems fly to their counter. Other loot does not fly.</summary>
    public static void SpawnRectTransform(LootElement loot, Rect over, int maxCoins = MostIcons)
    {
        if (loot.type == LootType.CASH) SpawnRectTransform(FlyingKind.CASH, loot.amount, over, maxCoins);
        if (loot.type == LootType.GEMS) SpawnRectTransform(FlyingKind.GEMS, loot.amount, over, maxCoins);
    }

    public static bool IsFlying(FlyingKind kind) => SceneReferences.UIDirector?.Get<Flights>()?.flying[(int)kind] > 0;

    public static bool AreFlying => SceneReferences.UIDirector?.Get<Flights>() is { } flights && Array.Exists(flights.flying, static one => one > 0);

    static void Spawn(FlyingKind kind, int amount, int maxCoins, Func<SceneObject, Vector3> place)
    {
        if (amount <= 0 || SceneReferences.UIDirector is not { } director) return;
        var header = director.Object.AllInChildren<IRewardHeader>().Find(one => one.GetTarget(kind) != null);
        if (header == null) return;
        var icons = Math.Clamp(amount, 1, Math.Max(maxCoins, 1));
        director.Object.GetOrAdd<Flights>().flying[(int)kind] += icons;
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

        var counter = header.GetTarget(kind)!;
        Object.SiblingIndex = counter.Object.GetInParents<UIScreen>()!.Object.SiblingIndex + 1;
        var (from, to) = (Object.Position, counter.Rect.Center);
        var aside = Object.Parent!.TransformDirection(new(RandomSource.Range(-MostSwerve, MostSwerve), RandomSource.Range(-MostSwerve, MostSwerve),
            0)) / Canvas.UnitsPerMetre;
        Object.LocalScale = default;
        Tween.Sequence(owner: Object)
            .Append(Object.ScaleTo(PopScale, PopSeconds).With(Ease.InQuart))
            .Append(Object.ScaleTo(1, CalmSeconds).With(Ease.OutQuart))
            .Append(Object.MoveAlong([Vector3.Lerp(from, to, 0.3f) + aside, to], FlightSeconds).With(Ease.InQuad))
            .Join(Object.TurnBy(new(0, 0, aside.X > 0 ? -SpinDegrees : SpinDegrees), FlightSeconds))
            .Append(Object.ScaleTo(0, ShrinkSeconds))
            .Call(() => Arrive(kind, share, header, reached)).RealTime();
    }

    void Arrive(FlyingKind kind, int share, IRewardHeader header, SoundEffect? reached)
    {
        reached?.Play();
        header.Add(kind, share);
        if (--Object.Parent!.Get<Flights>()!.flying[(int)kind] == 0) header.Settle(kind);
        Object.Destroy();
    }
}
