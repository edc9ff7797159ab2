/*
 * Checks general helpers of the game, from number, colour, vector and list functions to small
 * scene components, sound and settings. xUnit builds a new CoreTests per test, so the field, the
 * constructor and Dispose give a test its own running GameProcess with a scene entered. Tests
 * place objects in that scene, advance time with Frame or Run, and read the outcome. Objects from
 * SceneObject.New or the Add helper take part at once, whereas a bare new SceneObject is set up
 * first, then added to Scenes.Active and woken. The Near overloads are the comparers for inexact
 * results.
 */
namespace Game.Tests.Uncalled;

public sealed class CoreTests : IDisposable
{
    /// <summary>
    /// The seed is fixed so that tests drawing on the game's random numbers repeat the same run.
    /// </summary>
    readonly GameProcess game = new(new() { Seed = 5 });

    public CoreTests() => game.Scenes.Enter(new("Test"));

    public void Dispose() => game.Dispose();

    [Fact]
    public void NumbersAndTimes()
    {
        // Only the distance from one is scaled: 1.5 is 0.5 away, 0.5 / 5 = 0.1, giving 1.1.
        Assert.Equal(1.1f, 1.5f.ScaleFromOne(5), 0.0001f);
        // Smoothing is the share of the gap left after one second: 10 × (1 - 0.25) = 7.5.
        Assert.Equal(7.5f, 0f.Damp(10, smoothing: 0.25f, dt: 1), 0.0001f);
        // Exponential form: 10 × (1 - e^(-2 × 0.5)) = 6.3212.
        Assert.Equal(6.3212f, Vector2.Zero.DampExp(new(10, 0), lambda: 2, dt: 0.5f).X, 0.0001f);
        // Halfway the ease gives 10 + 10 × (1 - cos 45°) = 12.9289, behind the linear 15.
        Assert.Equal([10, 12.9289f, 20], new[] { 0, 0.5f, 1 }.Select(static t => InterpolationUtils.SineEaseIn(10, 20, t)), Near);
        Assert.Equal(3, 0b1011u.CountBits());
        Assert.Equal(TimeSpan.FromSeconds(15), Utils.LerpTimeSpan(TimeSpan.FromSeconds(10), TimeSpan.FromSeconds(20), 0.5f));
        // A factor of 3 is held to 1, so the result stops at the end value; LerpVec3, tested in
        // Vectors, does run past its end.
        Assert.Equal(TimeSpan.FromSeconds(20), Utils.LerpTimeSpan(TimeSpan.FromSeconds(10), TimeSpan.FromSeconds(20), 3));
        var timer = new Utils.Timer(1) { time = 0.5f };
        timer.Reset();
        Assert.Equal(0, timer.time);
    }

    [Fact]
    public void AMeshThatKeepsItsOutlineInItsColours()
    {
        var box = new MeshBuilder().Next(Matrix4x4.Identity, Color.White).Box(Vector3.One).Build();
        var drawable = new SceneObject("Box").Add<Drawable>();
        drawable.Mesh = box;
        drawable.Object.Add<OutlineMeshApplication>().Apply();
        Assert.Equal(box.Normals, drawable.Mesh.Normals);
        // The normal is packed into the colour as n × 0.5 + 0.5 with alpha 0, so (0, 1, 0) becomes
        // (0.5, 1, 0.5, 0). The mesh's own normals must stay as they were.
        Assert.Equal(new(0.5f, 1, 0.5f, 0), drawable.Mesh.Colors[Array.IndexOf(box.Normals, Vector3.UnitY)]);
    }

    [Fact]
    public void ColoursAndTexts()
    {
        var color = new Color(0.1f, 0.2f, 0.3f, 0.4f);
        Assert.Equal(new(0.1f, 0.2f, 0.3f, 1), color.SetAlpha(1));
        Assert.Equal(new(1, 0, 0.5f, 0.4f), color.WithRgb(1, 0, 0.5f));
        Assert.Equal(new(1, 1, 1, 0.4f), color.WithRgb(Color.White));
        Assert.Equal(0.7152f, new Color(0, 1, 0).Luminance());
        // With equal bounds the random colour has one possible value, which makes it checkable.
        Assert.Equal(color, Utils.RandomColor(color, color));
        Assert.True("Kettle".ContainsText("kett", StringComparison.OrdinalIgnoreCase));
        Assert.False(((string?)null).ContainsText("kett", StringComparison.OrdinalIgnoreCase));
        Utils.LogEnumerable([1, 2], "Numbers: ");
        // The separator follows the last item too, hence the trailing comma and space.
        Assert.True(game.Log.Has(LogLevel.Information, "Numbers: 1, 2, "));
    }

    [Fact]
    public void Vectors()
    {
        var v = new Vector3(1, 2, 3);
        // DivideBy works per component: (1/2, 2/2, 3/3) = (0.5, 1, 1).
        Assert.Equal([new(9, 2, 3), new(1, 2, 9), new(0.5f, 1, 1)], [v.WithX(9), v.WithZ(9), v.DivideBy(new(2, 2, 3))]);
        Assert.Equal([new(1, 2), new(9, 2), new(1, 9)], [v.ToXY(), v.ToXY().WithX(9), v.ToXY().WithY(9)]);
        Assert.Equal(new(1, 2, 5), v.ToXY().ToXY(5));
        // The volume is 2 × 3 × 4 = 24, and the flat cross product is 1 × 4 - 2 × 3 = -2.
        Assert.Equal((24, -2), ((2, 3, 4).Volume(), VectorUtils.Cross(new(1, 2), new(3, 4))));
        Assert.Equal(new(3, 6, 9), Utils.LerpVec3(Vector3.Zero, v, 3));
        Assert.Equal(new(0, 0, -1), Utils.RotateAroundPoint(new(1, 0, 0), Vector3.Zero, Rotations.Euler(0, 90, 0)), Near);
        // The arguments are points, not directions: from v to v + 5X the direction is +X, so the
        // rotation carries the forward axis Z onto X.
        Assert.Equal(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Utils.GetRotationBetween(v, v + 5 * Vector3.UnitX)), Near);
        // Two equal points give no direction, and the answer is then no rotation.
        Assert.Equal(Quaternion.Identity, Utils.GetRotationBetween(v, v));
    }

    [Fact]
    public void AValueFollowsItsGoalSmoothly()
    {
        var (place, speed, angles, turning) = (Vector3.Zero, Vector3.Zero, new Vector3(350, 0, 0), Vector3.Zero);
        var highest = 0f;
        // The handler stays registered through both runs below and moves the values one step per
        // frame. The speeds live outside it because ref carries them from one frame to the next.
        game.On(FrameStep.End, () =>
        {
            place = Utils.SmoothDampVec3(place, new(10, 0, 0), ref speed, 0.2f);
            angles = Utils.SmoothDampVec3Angle(angles, new(10, 0, 0), ref turning, 0.2f);
            highest = Math.Max(highest, place.X);
        });
        game.Run(0.2f);
        Assert.InRange(place.X, 4, 8);
        // From 350 to 10 degrees the short way leads up through 360, so the value grows towards
        // 370 and is not wrapped back to 10.
        Assert.InRange(angles.X, 355, 368);
        game.Run(3);
        Assert.Equal((10, 370), (place.X, angles.X), (a, b) => Near(a.Item1, b.Item1) && Near(a.Item2, b.Item2));
        // The peak over all frames must not pass the goal, which rules out overshoot that the
        // final value alone would hide.
        Assert.InRange(highest, 9.99f, 10);
    }

    [Fact]
    public void Lists()
    {
        var random = new Random(3);
        // The upper bound is exclusive, so 4 is the only possible result.
        Assert.Equal(4, random.NextInt(4, 5));
        Assert.InRange(random.NextFloat(), 0, 1);
        // The bounds are given in reverse, and the result must still lie between them.
        Assert.InRange(random.NextFloatInRange(3, 2), 2, 3);
        Assert.Equal(7, new[] { 7 }.RandomElementFrom(random));
        Assert.Equal(7, new[] { 7 }.TakeRandom());
        List<int> list = [7, 8, 9];
        var taken = list.TakeRandom(random, keepLast: false);
        // The taken element leaves the list; putting it back and sorting restores the three
        // numbers, whichever one was drawn.
        Assert.Equal([7, 8, 9], list.Append(taken).Order());
        List<int> last = [5];
        // With keepLast the only element is returned but stays in the list. The tuple is evaluated
        // left to right, so Count is read after the take.
        Assert.Equal((5, 1), (last.TakeRandom(random, keepLast: true), last.Count));
        var seen = new List<object>();
        ListUtils.ForEach([1, 2], number => seen.Add(number));
        Utils.IterateOverEnum<ImageFill>(member => seen.Add(member));
        Assert.Equal([1, 2, .. Enum.GetValues<ImageFill>()], seen);
    }

    [Fact]
    public void ObjectsAndTheirPlaces()
    {
        var root = SceneObject.New("Root");
        var lamp = SceneObject.New("Red lamp", SceneObject.New("Pole", root));
        var named = new List<SceneObject>();
        // The lamp is a grandchild called "Red lamp", so the search must go deeper than direct
        // children and match part of a name.
        root.ForEachChildNamed("lamp", named.Add);
        Assert.Equal([lamp], named);

        // The first call adds the component and the second must find it instead of adding another.
        Assert.Same(Utils.GetOrAddComponent<Follow>(lamp), Utils.GetOrAddComponent<Follow>(lamp));
        Assert.Same(root, Utils.InstantiateAsTemplate(new("Bulb", static () => new()), root).Parent);
        Utils.ChangeObjectLayer(root, Layers.UI);
        // Without recursive only the root changes layer, and the lamp keeps its default.
        Assert.Equal((Layers.UI, Layers.Default), (root.Layer, lamp.Layer));
        Utils.ChangeObjectLayer(root, Layers.Hitbox, recursive: true);
        Assert.Equal(Layers.Hitbox, lamp.Layer);
        Layers.SetRules();
        // Shift binds tighter than &, so this tests the single Fighter bit of the mask. The masks
        // are read after SetRules has run.
        Assert.Equal(0, Layers.Hitbox.GetCollisionMask() & 1 << Layers.Fighter);
        Assert.NotEqual(0, Layers.Hitbox.GetCollisionMask() & 1 << Layers.Projectile);

        root.Position = new(10, 0, 0);
        // The points are random, so the ranges are tried twenty times. For the box they follow
        // from the root's position and the size: 10 ± 4 / 2 gives 8 to 12.
        for (var i = 0; i < 20; i++)
        {
            Assert.InRange(new Bounds(new(1, 2, 3), new(2, 2, 3)).RandomPointInBounds().X, 1, 2);
            Assert.InRange(root.RandomPointInBox(new(4, 0, 0)).X, 8, 12);
        }
    }

    [Fact]
    public void Interface()
    {
        var image = Scenes.Active.Add(Canvas.Build("Canvas")).Get<Rect>()!.Child("Image").Object.Add<Image>();
        Utils.RebuildLayout(image.Rect);
        Assert.Equal(image.Rect.Object.Position, image.Rect.GetWorldCenter(), Near);
        image.DOFillAmount(0, 1);
        game.Run(0.5f);
        // Killed halfway through a one-second tween, the fill must hold its value during the next
        // second. Had the tween gone on, the fill would have reached 0 by then.
        image.DOKillFill();
        game.Run(1);
        Assert.InRange(image.FillAmount, 0.2f, 0.3f);
    }

    [Fact]
    public void ObjectsThatSwitchThemselvesOff()
    {
        // No platform is ticked on the second object, which must stay active, while the first is
        // meant for Android alone and goes off.
        var (elsewhere, here) = (Add<ActivateByPlatform>(), Add<ActivateByPlatform>());
        elsewhere.android = true;
        GraphicsDevice.QualityLevel = 0;
        var costly = Add<DisableOnLowQuality>();
        game.Frame();
        Assert.Equal((false, true, false), (elsewhere.Object.Active, here.Object.Active, costly.Object.Active));

        var (mirror, other) = (Add<ObjectStateMirror>(), SceneObject.New("Other"));
        mirror.other = other;
        // No frame runs between the switch and the check, so the mirror has to pass the state on
        // immediately, in both directions.
        mirror.Object.Active = false;
        Assert.False(other.Active);
        mirror.Object.Active = true;
        Assert.True(other.Active);
    }

    /// <summary>
    /// The columns are the computer's language, the language set on the component, its inverting
    /// flag and the expected state. A regional code such as de-AT counts as German, and nl falls
    /// back to English.
    /// </summary>
    [Theory]
    [InlineData("de-AT", CorvaneLanguage.German, false, true)]
    [InlineData("de-AT", CorvaneLanguage.German, true, false)]
    [InlineData("zh-Hant", CorvaneLanguage.ChineseTraditional, false, true)]
    [InlineData("nl", CorvaneLanguage.English, false, true)]
    public void AnObjectForOneLanguage(string computer, CorvaneLanguage language, bool not, bool isActive)
    {
        // The language is an option of the process, so this test starts a second one beside the
        // one in the field.
        using var abroad = new GameProcess(new() { Language = computer });
        abroad.Scenes.Enter(new("Test"));
        // The sign is built outside the scene so that language and flag are in place before Wake
        // makes the component decide.
        var sign = new SceneObject("Sign");
        (sign.Add<EnableInLocalization>().language, sign.Get<EnableInLocalization>()!.not) = (language, not);
        Assert.Equal(isActive, Scenes.Active.Add(sign).Wake().Active);
    }

    [Fact]
    public void ObjectsThatTurn()
    {
        var camera = SceneObject.New("Camera");
        camera.Tag = Camera.MainTag;
        camera.Add<Camera>();
        camera.Position = new(0, 0, -10);
        var sign = Add<Billboard>();
        // The reference becomes the sign's up direction, while its forward points at the main
        // camera, which stands at z = -10.
        sign.SetReference(Vector3.UnitX);

        var wheel = SceneObject.New("Wheel");
        var seat = SceneObject.New("Seat", wheel);
        seat.Add<InverseParentRotation>();
        var cabin = SceneObject.New("Cabin", wheel);
        cabin.EulerAngles = new(0, 0, 20);
        // The cabin is turned to 20 degrees before the component is added, and the wheel turns
        // only afterwards. The cabin must then keep 20 in the world, not 20 + 70 = 90.
        cabin.Add<WorldRotation>();
        wheel.EulerAngles = new(0, 0, 70);
        game.Frame();
        Assert.Equal(-Vector3.UnitZ, sign.Object.Forward, Near);
        Assert.Equal(Vector3.UnitX, sign.Object.Up, Near);
        // The seat cancels its parent's 70 degrees and so remains upright.
        Assert.Equal(Vector3.UnitY, seat.Up, Near);
        Assert.Equal(new(0, 0, 20), cabin.EulerAngles, Near);
    }

    [Fact]
    public void ACameraThatFollows()
    {
        var (camera, target) = (Add<CameraFollow>(), SceneObject.New("Target"));
        camera.Object.Position = new(0, 10, -10);
        (camera.Target, camera._FollowY, camera._FollowXStrength) = (target, false, 0.5f);
        game.Frame();
        // The camera stands 10 above and 10 behind the target, so it looks down at 45 degrees.
        Assert.Equal(45, camera.Object.EulerAngles.X, 0.01f);
        target.Position = new(8, 5, 3);
        game.Frame();
        // X follows at half strength, 8 × 0.5 = 4; Y is not followed and stays 10; Z follows
        // fully, -10 + 3 = -7.
        Assert.Equal(new(4, 10, -7), camera.Object.Position, Near);
    }

    [Fact]
    public void Animations()
    {
        var dancer = new SceneObject("Dancer");
        var animator = dancer.Add<Animator>();
        animator.Controller = new()
        {
            ints = { ["Random"] = 0 },
            layers = { new() { entry = "Entry",
                states = { ["Entry"] = new() { behaviours = { ContentSection.Parse("", "{ \"AnimIntegerRandomiser\": {} }"u8.ToArray()) } } } } },
        };
        var pace = dancer.Add<AnimatorSpeedRandomizer>();
        (pace.minSpeed, pace.maxSpeed) = (2, 3);
        dancer.Add<AnimationProgressRandomizer>();
        var called = 0;
        dancer.Add<AnimationListenerPrimitive>().OnEvent = () => called++;
        dancer.Add<AnimationListenerDestroySelf>();
        // Waking starts the entry state and the randomisers, so the controller and the speed
        // limits have to be set before it.
        Scenes.Active.Add(dancer).Wake();
        Assert.InRange(animator.Speed, 2, 3);
        Assert.InRange(animator.NormalizedTime(), 0.0001f, 1);
        // The parameter is declared as 0, outside this range, so the check proves that the state's
        // behaviour wrote it.
        Assert.InRange(animator.GetFloat("Random"), 1, 4);

        // The listeners all receive the event, and only the one meant for it may react. ToList
        // takes a copy, so the loop stays valid if a listener changes the components, as
        // destroying the object may.
        foreach (var listener in dancer.Components.OfType<IClipEvents>().ToList()) listener.OnClipEvent("CallEvent", 0, null);
        Assert.Equal((1, false), (called, dancer.IsDestroyed));
        foreach (var listener in dancer.Components.OfType<IClipEvents>().ToList()) listener.OnClipEvent("DestroySelf", 0, null);
        Assert.Equal((1, true), (called, dancer.IsDestroyed));
    }

    [Fact]
    public void TheMusicIsSilentForAMoment()
    {
        var camera = SceneObject.New("Camera");
        camera.Tag = Camera.MainTag;
        camera.Add<Camera>();
        var music = camera.Add<AudioSource>();
        AudioManager.Instance!.Summon();
        AudioManager.Instance.FadeOutMusicTemporarily(1);
        game.Run(0.5f);
        Assert.Equal(0, music.Volume);
        game.Run(1);
        // After 1.5 seconds in total the one-second silence is over and the volume is back.
        Assert.Equal(1, music.Volume);
    }

    [Fact]
    public void SettingsAndTexts()
    {
        GraphicsQuality.SetLevel(1);
        Assert.False(GraphicsQuality.OptimiseWeaponDrops);
        GraphicsQuality.SetLevel(0);
        // At the lowest level the remote setting decides, so the expected value is read from it;
        // at level 1 the answer is no regardless.
        Assert.Equal(Corvane.gameConfig.gameplay_optimisations == 1, GraphicsQuality.OptimiseWeaponDrops);
        Assert.Equal((true, false), (Corvane.hasLocalizedMessage("play"), Corvane.hasLocalizedMessage("no such text")));
    }

    /// <summary>
    /// Needs an entered scene, which the constructor provides.
    /// </summary>
    static T Add<T>() where T : Component, new() => SceneObject.New(typeof(T).Name).Add<T>();

    static bool Near(float a, float b) => MathF.Abs(a - b) < 0.001f;

    /// <summary>
    /// Compares the length of the whole difference, not component by component. Used on Euler
    /// angles it does not wrap: 0 and 360 are far apart here.
    /// </summary>
    static bool Near(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 0.001f;
}
