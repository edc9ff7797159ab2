using System.Globalization;
using System.Text;

namespace Game;

// All this works, but the game does not use it at present.

public sealed partial class AudioManager
{
    public void FadeOutMusicTemporarily(float delay)
    {
        FadeMusic(0, 0.2f);
        AfterReal(delay, FadeMusicBackIn);
    }

    public void FadeMusicBackIn() => FadeMusic(1, 0.2f);

    /// <summary>
    /// Call <c>AudioManager.Instance.Summon()</c> to create the manager early. <c>Instance</c> creates it, so this method is empty.
    /// </summary>
    public void Summon() { }
}

public static partial class GraphicsQuality
{
    public static bool OptimiseWeaponDrops => UsesOptimisations;
}

public static partial class Corvane
{
    public static bool hasLocalizedMessage(string code) => remoteConfig.hasLocalizedMessage(code);
    public static CorvaneLanguage getCurrentLanguage() => AndroidNativeBridge.currentLanguage;
}

public sealed partial class RemoteConfig
{
    public bool hasLocalizedMessage(string code) => localizedMessages.ContainsKey(code) || GameTexts.Has(code);
}

public sealed partial class RemoteConfigAdsSettings
{
    /// <summary>The colour behind a banner, such as "#FFCC00". An empty text means white.</summary>
    public string banner_bg_color = "";

    /// <summary>How far the strip behind a banner reaches above it, in points.</summary>
    public int banner_bg_padding;
}

public static partial class GameUtils
{
    public static string FormatTimeLeft(TimeSpan span) => (int)span.TotalDays < 1
        ? span.ToString("hh':'mm':'ss")
        : $"{(int)span.TotalDays} {LocalizedUIText.GetString((int)span.TotalDays == 1 ? "day" : "days")}";
}

public static partial class CollectionExtensions
{
    public static T RandomElementFrom<T>(this IEnumerable<T> sequence, Random customRandom) => Pick(sequence, customRandom.Next);

    public static T TakeRandom<T>(this IEnumerable<T> sequence) => sequence.TakeRandom(1)[0];

    /// <summary>Returns the flags that are set in the value. If the enumeration has a member 0, such as None, it is always included.</summary>
    public static List<T> GetFlags<T>(this T value) where T : struct, Enum => [.. Enum.GetValues<T>().Where(member => value.HasFlag(member))];
}

public static partial class ExtensionUtils
{
    /// <summary>Divides the number's distance from 1 by d. For example, 1.5 becomes 1.1 if d is 5.</summary>
    public static float ScaleFromOne(this float x, float d) => (x - 1) / d + 1;

    /// <summary>
    /// Returns the value that is reached after <paramref name="dt"/> seconds on the way from <paramref name="a"/> to <paramref name="b"/>.
    /// The value changes fast at first, and then more and more slowly.
    /// </summary>
    /// <param name="smoothing">the share of the distance that is left after one second</param>
    public static float Damp(this float a, float b, float smoothing, float dt) =>
        float.Lerp(a, b, Math.Clamp(1 - MathF.Pow(smoothing, dt), 0, 1));

    public static Vector2 DampExp(this Vector2 a, Vector2 b, float lambda, float dt) => Vector2.Lerp(a, b, 1 - MathF.Exp(-lambda * dt));

    public static float Integrate(this Func<float, float> f, float a, float b, int strips)
    {
        var width = (b - a) / strips;
        var sum = (f(a) + f(b)) / 2;
        for (var i = 1; i < strips; i++) sum += f(a + i * width);
        return width * sum;
    }

    public static float Integrate(this Curve curve, float a, float b, int strips) => new Func<float, float>(curve.At).Integrate(a, b, strips);

    public static int CountBits(this uint u) => BitOperations.PopCount(u);

    public static int NextInt(this Random customRandom, int min, int max) => customRandom.Next(min, max);

    public static float NextFloat(this Random customRandom) => customRandom.NextSingle();

    public static float NextFloatInRange(this Random customRandom, float a, float b) =>
        Math.Min(a, b) + Math.Abs(b - a) * customRandom.NextSingle();

    public static Color SetAlpha(this Color c, float a) => c.WithAlpha(a);

    public static Color WithRgb(this Color c, float r, float g, float b) => new(r, g, b, c.A);

    public static Color WithRgb(this Color c, Color other) => c.WithRgb(other.R, other.G, other.B);

    public static float Luminance(this Color c) => 0.2126f * c.R + 0.7152f * c.G + 0.0722f * c.B;

    public static bool ContainsText(this string? s, string value, StringComparison comparison) => s?.Contains(value, comparison) ?? false;

    public static DateTime StartOfWeek(this DateTime date, DayOfWeek firstDay) => date.AddDays(-((date.DayOfWeek - firstDay + 7) % 7)).Date;

    public static Vector3 RandomPointInBounds(this Bounds bounds) => new(
        RandomSource.Range(bounds.Lowest.X, bounds.Highest.X),
        RandomSource.Range(bounds.Lowest.Y, bounds.Highest.Y),
        RandomSource.Range(bounds.Lowest.Z, bounds.Highest.Z));

    public static void ForEachChildNamed(this SceneObject t, string text, Action<SceneObject> action)
    {
        foreach (var child in t.Children.ToArray())
        {
            if (child.Name.Contains(text, StringComparison.Ordinal)) action(child);
            child.ForEachChildNamed(text, action);
        }
    }

    public static int GetCollisionMask(this int layer) => Physics.MaskOf(layer);

    /// <summary>Whether the object lies in the camera's view. It may be hidden, for example behind a wall.</summary>
    public static bool IsVisibleFrom(this Drawable renderer, Camera camera) => renderer.Mesh is { } mesh
        && new Frustum(camera.View * camera.Projection).Sees(mesh, renderer.Object.WorldMatrix);

    public static Tween DOFillAmount(this Image image, float target, float duration) =>
        Tween.Value(image, image.FillAmount, target, duration, amount => image.FillAmount = amount);

    public static void DOKillFill(this Image image) => Tween.Kill(image);
}

public static partial class InterpolationUtils
{
    public static float SineEaseIn(float a, float b, float t) => a + (b - a) * Ease.InSine.Evaluate(t);

    /// <summary>The angle after one frame of turning, in degrees.</summary>
    /// <param name="snap">if the step would be smaller than this, the angle jumps to the goal</param>
    public static float ApproachAngle(float from, float to, float snap, float maxStep, float time)
    {
        var step = Rotations.DeltaAngle(from, to) * Math.Clamp(Time.Delta / time, 0, 1);
        if (MathF.Abs(step) < MathF.Abs(snap)) return to;
        return from + Math.Clamp(step, -MathF.Abs(maxStep), MathF.Abs(maxStep));
    }
}

public static partial class ListUtils
{
    public static T? RandomElement<T>(this IReadOnlyList<T> list, Random? customRandom) =>
        customRandom == null ? list.RandomElement() : list.Count == 0 ? default : list[customRandom.Next(list.Count)];

    public static T TakeRandom<T>(this List<T> list, Random customRandom, bool keepLast) => TakeAt(list, customRandom.Next(list.Count), keepLast);

    public static void Swap<T>(this IList<T> list, int a, int b) => (list[a], list[b]) = (list[b], list[a]);

    public static void Move<T>(this List<T> list, int from, int to)
    {
        var element = list[from];
        list.RemoveAt(from);
        list.Insert(to, element);
    }

    public static void Move<T>(this List<T> list, T element, int to)
    {
        if (list.Remove(element)) list.Insert(to, element);
    }

    public static void ForEach<T>(this IReadOnlyList<T> list, Action<T> action)
    {
        for (var i = 0; i < list.Count; i++) action(list[i]);
    }
}

public static partial class TransformUtils
{
    /// <summary>Finds a component on the objects below this one. Direct children come first.</summary>
    public static T? FindChildWithComponent<T>(this SceneObject t) where T : class
    {
        foreach (var child in t.Children)
            if (child.Get<T>() is { } direct) return direct;
        foreach (var child in t.Children)
            if (child.FindChildWithComponent<T>() is { } below) return below;
        return null;
    }

    public static List<SceneObject> FindChildrenWithTag(this SceneObject t, string tag)
    {
        var found = new List<SceneObject>();
        Gather(t);
        return found;

        void Gather(SceneObject above)
        {
            foreach (var child in above.Children)
            {
                if (child.Tag == tag) found.Add(child);
                Gather(child);
            }
        }
    }

    public static SceneObject? GetClosest(IEnumerable<SceneObject> transforms, Vector3 point) =>
        transforms.MinBy(transform => Vector3.DistanceSquared(transform.Position, point));

    public static Vector3 GetWorldCenter(this Rect rect) => rect.Center;

    /// <summary>Returns the rectangle's place and size on the screen, in canvas units from the upper left corner.</summary>
    public static System.Drawing.RectangleF GetScreenRect(this Rect rect)
    {
        var size = rect.Size * rect.Object.Scale.ToXY() * Canvas.UnitsPerMetre;
        var place = rect.ToScreen();
        return new(place.X - rect.Pivot.X * size.X, Screen.Height - place.Y - (1 - rect.Pivot.Y) * size.Y, size.X, size.Y);
    }
}

public static partial class Utils
{
    static readonly (int Value, string Letters)[] romanNumerals =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"), (10, "X"), (9, "IX"), (5, "V"), (4, "IV"),
        (1, "I"),
    ];

    public static Vector3 LerpVec3(Vector3 a, Vector3 b, float w) => a + (b - a) * w;

    /// <summary>True if the lines meet in one point.</summary>
    public static bool LineLineIntersection(out Vector3 intersection, Vector3 linePoint1, Vector3 lineVec1, Vector3 linePoint2, Vector3 lineVec2)
    {
        var between = linePoint2 - linePoint1;
        var cross = Vector3.Cross(lineVec1, lineVec2);
        var meet = MathF.Abs(Vector3.Dot(between, cross)) < 0.0001f && cross.LengthSquared() > 0.0001f;
        intersection = meet ? linePoint1 + lineVec1 * (Vector3.Dot(Vector3.Cross(between, lineVec2), cross) / cross.LengthSquared()) : Vector3.Zero;
        return meet;
    }

    /// <summary>The rotation that looks from a to b.</summary>
    public static Quaternion GetRotationBetween(Vector3 a, Vector3 b) =>
        (b - a).LengthSquared().Approximately(0) ? Quaternion.Identity : Rotations.Look(b - a);

    public static Vector3 RotateAroundPoint(Vector3 point, Vector3 pivot, Quaternion angles) => Vector3.Transform(point - pivot, angles) + pivot;

    /// <summary>Lets a value follow a goal like a soft spring that never overshoots.</summary>
    public static Vector3 SmoothDampVec3(Vector3 start, Vector3 goal, ref Vector3 velocity, float secondsBehind) => new(
        SmoothDamp(start.X, goal.X, ref velocity.X, secondsBehind),
        SmoothDamp(start.Y, goal.Y, ref velocity.Y, secondsBehind),
        SmoothDamp(start.Z, goal.Z, ref velocity.Z, secondsBehind));

    /// <summary>Like <see cref="SmoothDampVec3"/>, but for angles in degrees. Each angle turns the shorter way.</summary>
    public static Vector3 SmoothDampVec3Angle(Vector3 start, Vector3 goal, ref Vector3 velocity, float secondsBehind) =>
        SmoothDampVec3(start, start + new Vector3(
        Rotations.DeltaAngle(start.X, goal.X), Rotations.DeltaAngle(start.Y, goal.Y), Rotations.DeltaAngle(start.Z, goal.Z)),
        ref velocity, secondsBehind);

    public static float SmoothDamp(float start, float goal, ref float velocity, float secondsBehind)
    {
        var delta = Time.Delta;
        if (delta <= 0) return start;
        // A critically damped spring, solved exactly. Long frames do no harm.
        var stiffness = 2 / MathF.Max(0.0001f, secondsBehind);
        var decay = MathF.Exp(-stiffness * delta);
        var away = start - goal;
        var push = (velocity + stiffness * away) * delta;
        var next = goal + (away + push) * decay;
        if (away * (next - goal) < 0)       // past the goal
        {
            velocity = 0;
            return goal;
        }
        velocity = (velocity - stiffness * push) * decay;
        return next;
    }

    public static Color RandomColor(Color min, Color max) => new(
        RandomSource.Range(min.R, max.R), RandomSource.Range(min.G, max.G), RandomSource.Range(min.B, max.B), RandomSource.Range(min.A, max.A));

    /// <summary>Returns the colour that a text such as "#FC0", "#FFCC00" or "orange" names. Returns white for unknown texts.</summary>
    public static Color StringToColor(string? color)
    {
        color = color?.Trim() ?? "";
        if (!color.StartsWith('#'))
        {
            var named = System.Drawing.Color.FromName(color);
            return named is { IsKnownColor: true, IsSystemColor: false } ? new(named.R / 255f, named.G / 255f, named.B / 255f, named.A / 255f)
                : Color.White;
        }
        if (color.Length is 4 or 5) color = "#" + string.Concat(color.Skip(1).Select(digit => $"{digit}{digit}"));
        return color.Length is 7 or 9 && uint.TryParse(color.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out _)
            ? Color.Hex(color) : Color.White;
    }

    public static void RebuildLayout(Rect rect) => rect.Rebuild();

    public static int Sum(int i, int n, Func<int, int, int> f)
    {
        var sum = 0;
        for (var k = i; k <= n; k++) sum += f(k, n);
        return sum;
    }

    public static void IterateOverEnum<T>(Action<T> action) where T : struct, Enum
    {
        foreach (var member in Enum.GetValues<T>()) action(member);
    }

    /// <summary>
    /// Converts the wanted elements and writes them into the buffer. Stops when the buffer is full. Returns how many elements were written.
    /// </summary>
    public static int NonAllocUniques<T, U>(List<T> elements, U[]? buffer, Func<T, U[], bool> isWanted, Func<T, U> convert)
    {
        if (buffer == null) return 0;
        var count = 0;
        for (var i = 0; i < elements.Count && count < buffer.Length; i++)
            if (isWanted(elements[i], buffer)) buffer[count++] = convert(elements[i]);
        return count;
    }

    public static T GetOrAddComponent<T>(SceneObject target) where T : Component, new() => target.GetOrAdd<T>();

    public static SceneObject InstantiateAsTemplate(Template template, SceneObject? parent) => template.Create(parent);

    public static void ChangeObjectLayer(SceneObject go, int to, bool recursive = false)
    {
        if (recursive) go.SetLayerRecursively(to);
        else go.Layer = to;
    }

    public static void ExecuteAtFrameEnd(Component me, Action funk) => me.AtFrameEnd(funk);

    /// <summary>
    /// Picks one of the values at random. Each value has its own chance, from 0 to 1.
    /// If the chances add up to less than 1, the first value gets the rest.
    /// </summary>
    public static T? WeightedRandom<T>(float[] chances, T[] values)
    {
        if (values.Length == 0) return default;
        if (values.Length != chances.Length) return values[0];
        var draw = RandomSource.Value;
        var sum = 0f;
        for (var i = 0; i < chances.Length; i++)
            if (draw <= (sum += chances[i])) return values[i];
        return values[0];
    }

    /// <summary>How many letters must be added, removed or changed to make two texts equal.</summary>
    public static class LevenshteinDistance
    {
        public static int Compute(string s, string t)
        {
            var row = Enumerable.Range(0, t.Length + 1).ToArray();
            for (var i = 0; i < s.Length; i++)
            {
                var aboveLeft = row[0];
                row[0] = i + 1;
                for (var j = 0; j < t.Length; j++)
                {
                    var changed = aboveLeft + (s[i] == t[j] ? 0 : 1);
                    aboveLeft = row[j + 1];
                    row[j + 1] = Math.Min(changed, Math.Min(aboveLeft, row[j]) + 1);
                }
            }
            return row[^1];
        }
    }

    /// <summary>Returns the number as an amount of dollars, such as $1,234,567.</summary>
    public static string GetNumberDollar(long number) =>
        (number < 0 ? "-$" : "$") + Math.Abs((decimal)number).ToString("N0");

    public static string ToRoman(int number)
    {
        var text = new StringBuilder();
        foreach (var (value, letters) in romanNumerals)
            for (; number >= value; number -= value) text.Append(letters);
        return text.ToString();
    }

    public static void LogEnumerable<T>(IEnumerable<T> collection, string? message = null) =>
        Log.Info(message + string.Concat(collection.Select(element => $"{element}, ")));

    public static Tween DOTextWithNumber(Component self, float start, float end, float t, Action<float> action) =>
        Tween.Value(null, start, end, t, number =>
        {
            if (self.Exists()) action(number);
        });

    /// <summary>Counts from a start time to a goal within t seconds. The goal may change during the count.</summary>
    public static Tween DOTimeDynamic(TimeSpan timeStart, Func<TimeSpan> getGoal, Action<TimeSpan> updateFun, float t) =>
        Tween.Value(null, 0f, 1, t, progress => updateFun(LerpTimeSpan(timeStart, getGoal(), progress)));

    public static TimeSpan LerpTimeSpan(TimeSpan from, TimeSpan to, float t) =>
        TimeSpan.FromSeconds(float.Lerp((float)from.TotalSeconds, (float)to.TotalSeconds, Math.Clamp(t, 0, 1)));

    /// <summary>Raises <see cref="call"/> after each interval. The timer's owner must call <see cref="Run"/> in every frame.</summary>
    public sealed class Timer(float interval)
    {
        public float interval = interval;
        public float time;

        public event Action? call;

        public void Run()
        {
            time += Time.Delta;
            if (time <= interval) return;
            time -= interval;
            call?.Invoke();
        }

        public void Reset() => time = 0;
    }

    public static DateTime GetEpochStart() => DateTime.UnixEpoch;

    /// <summary>Returns the Unix timestamp of a UTC time, in seconds.</summary>
    public static int DateTimeToTimestamp(DateTime dt) => (int)((dt.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond);

    /// <summary>True once in each interval.</summary>
    public static bool ExecuteEvery(float interval, ref float lastTime)
    {
        if (Time.Now - lastTime < interval) return false;
        lastTime = Time.Now;
        return true;
    }
}

public static partial class VectorExtensions
{
    public static Vector3 WithX(this Vector3 v, float x) => v with { X = x };

    public static Vector3 WithZ(this Vector3 v, float z) => v with { Z = z };

    public static Vector2 ToXY(this Vector3 v) => new(v.X, v.Y);

    public static Vector3 DivideBy(this Vector3 a, Vector3 b) => a / b;

    public static int Volume(this (int X, int Y, int Z) v) => v.X * v.Y * v.Z;

    /// <summary>Returns a random point of a box around this object, in world coordinates. The box turns and scales with the object.</summary>
    public static Vector3 RandomPointInBox(this SceneObject middle, Vector3 size) => middle.TransformPoint((size / 2).RandomInExtents());
}

public static partial class VectorUtils
{
    public static Vector2 WithX(this Vector2 v, float x) => v with { X = x };

    public static Vector2 WithY(this Vector2 v, float y) => v with { Y = y };

    public static Vector3 ToXY(this Vector2 v, float z = 0) => new(v, z);

    public static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>Returns the direction of the vector in degrees: 90 is down, 180 right, 270 up and 360 left.</summary>
    public static float AngleDegrees(this Vector2 v) => 180 + float.RadiansToDegrees(MathF.Atan2(v.Y, v.X));

    public static int ManhattanDistance((int X, int Y) a, (int X, int Y) b) => checked(Math.Abs(a.X - b.X) + Math.Abs(a.Y - b.Y));
}

/// <summary>Switches the object off on systems for which it is not meant.</summary>
public sealed class ActivateByPlatform : Component
{
    /// <summary>True if the object is meant for Android, false if it is meant for all other systems.</summary>
    public bool android;

    protected override void Started()
    {
        if (android != OperatingSystem.IsAndroid()) Object.Active = false;
    }
}

/// <summary>Sets a parameter of the animator to a random number when the state begins, so that transitions can depend on chance.</summary>
public sealed class AnimIntegerRandomiser : StateBehaviour
{
    public string parameter = "Random";
    public int minimum = 1;
    public int maximum = 4;

    protected override void Entered() => Animator.SetInteger(parameter, RandomSource.Range(minimum, maximum + 1));
}

/// <summary>Destroys the object when its animation reaches the event "DestroySelf".</summary>
public sealed class AnimationListenerDestroySelf : Component, IClipEvents
{
    public void DestroySelf() => Object.Destroy();

    public void OnClipEvent(string name, int number, string? asset)
    {
        if (name == nameof(DestroySelf)) DestroySelf();
    }
}

/// <summary>Lets an animation clip call <see cref="OnEvent"/>.</summary>
public sealed class AnimationListenerPrimitive : Component, IClipEvents
{
    public Action? OnEvent;

    public void CallEvent() => OnEvent?.Invoke();

    public void OnClipEvent(string name, int number, string? asset)
    {
        if (name == nameof(CallEvent)) CallEvent();
    }
}

/// <summary>Starts the object's animation at a random point, so that copies of the object do not move in step.</summary>
public sealed class AnimationProgressRandomizer : Component
{
    public string stateName = "Entry";

    protected override void Created() => Get<Animator>()?.Play(stateName, 0, RandomSource.Value);
}

public sealed class AnimatorSpeedRandomizer : Component
{
    public float minSpeed = 1;
    public float maxSpeed = 1;

    protected override void Created()
    {
        if (Get<Animator>() is { } animator) animator.Speed = RandomSource.Range(minSpeed, maxSpeed);
    }
}

/// <summary>Turns the object towards the main camera.</summary>
public sealed class Billboard : Component
{
    Camera? camera;
    Vector3 up = Vector3.UnitY;

    public void SetReference(Vector3 reference) => up = reference;

    protected override void Started() => camera = Camera.Main;

    protected override void LateFrame()
    {
        if (!camera.Exists()) return;
        var way = camera.Object.Position - Object.Position;
        if (way.LengthSquared() > 1e-8f) Object.Rotation = Rotations.Look(way, up);
    }
}

/// <summary>Lets an object grow and shrink again and again.</summary>
public sealed class ConstantScale : Component
{
    public SceneObject? target;

    public bool useUnscaledDelta;

    /// <summary>The scale during one cycle, from time 0 to 1.</summary>
    public Curve curve = new(new(0, 1), new(1, 1));

    /// <summary>Cycles per second.</summary>
    public float speedMultiplier = 1;

    float phase;

    protected override void Started() => target ??= Object;

    protected override void Frame()
    {
        phase += (useUnscaledDelta ? Time.RealDelta : Time.Delta) * speedMultiplier;
        if (phase > 1) phase -= MathF.Floor(phase);
        if (target.Exists()) target.LocalScale = new(curve.At(phase));
    }
}

public sealed class DisableOnLowQuality : Component
{
    protected override void Started()
    {
        if (GraphicsDevice.QualityLevel == 0) Object.Active = false;
    }
}

/// <summary>Lets the object follow a target and look at it.</summary>
public class Follow : Component
{
    public SceneObject? Target;

    public Vector3 distance;

    public bool _FollowX = true, _FollowY = true, _FollowZ = true;

    /// <summary>How far the object follows on each axis: 1 is all the way to the target, 0.5 is half way.</summary>
    public float _FollowXStrength = 1, _FollowYStrength = 1, _FollowZStrength = 1;

    public float _FollowSpeed = 100;

    public bool lookAt = true;
    public float _LookAtStrength = 1;

    Vector3 startPosition;

    protected override void Started() => startPosition = Object.Position;

    protected override void LateFrame()
    {
        if (!Target.Exists()) return;
        var (here, there) = (Object.Position, Target.Position + distance);
        var goal = new Vector3(
            _FollowX ? float.Lerp(startPosition.X, there.X, _FollowXStrength) : here.X,
            _FollowY ? float.Lerp(startPosition.Y, there.Y, _FollowYStrength) : here.Y,
            _FollowZ ? float.Lerp(startPosition.Z, there.Z, _FollowZStrength) : here.Z);
        Object.Position = Vector3.Lerp(here, goal, Math.Clamp(_FollowSpeed * Time.Delta, 0, 1));
        var way = Target.Position - Object.Position;
        if (lookAt && way.LengthSquared() >= 1e-8f) Object.Rotation = LookPartly(way);
    }

    Quaternion LookPartly(Vector3 way)
    {
        var angles = Rotations.Look(way).ToEuler();
        return Rotations.Euler(new Vector3(
            Rotations.DeltaAngle(0, angles.X), Rotations.DeltaAngle(0, angles.Y), Rotations.DeltaAngle(0, angles.Z)) * _LookAtStrength);
    }
}

/// <summary>Follows the target without delay, at the distance that the object has at the start.</summary>
public sealed class CameraFollow : Follow
{
    protected override void Started()
    {
        base.Started();
        _FollowSpeed = float.MaxValue;
        if (Target.Exists()) distance = Object.Position - Target.Position;
    }
}

/// <summary>Cancels the rotation of the object's parent.</summary>
public sealed class InverseParentRotation : Component
{
    SceneObject? parent;

    protected override void Created() => parent = Object.Parent;

    protected override void LateFrame()
    {
        if (parent.Exists()) Object.LocalRotation = Quaternion.Inverse(parent.LocalRotation);
    }
}

/// <summary>Keeps the object's rotation in the world when its parent turns.</summary>
public sealed class WorldRotation : Component
{
    Quaternion rotation;

    protected override void Created() => rotation = Object.Rotation;

    protected override void LateFrame() => Object.Rotation = rotation;
}

/// <summary>Switches another object on and off together with this one.</summary>
public sealed class ObjectStateMirror : Component
{
    public SceneObject? other;

    protected override void Enabled() => Switch(true);

    protected override void Disabled() => Switch(false);

    void Switch(bool on)
    {
        if (other.Exists()) other.Active = on;
    }
}

/// <summary>Keeps the object active only in one language. If <see cref="not"/> is true, it is active in all other languages instead.</summary>
public sealed class EnableInLocalization : Component
{
    public CorvaneLanguage language = CorvaneLanguage.English;
    public bool not;

    protected override void Created() => Object.Active = (Supported(Application.LanguageCode) == language) != not;

    static CorvaneLanguage Supported(string code) => code.ToLowerInvariant() switch
    {
        "zh-hans" or "zh-cn" or "zh-sg" => CorvaneLanguage.ChineseSimplified,
        "zh-hant" or "zh-tw" or "zh-hk" => CorvaneLanguage.ChineseTraditional,
        var full => KitLanguages.Find(full.Split('-', '_')[0]) is var found and not (CorvaneLanguage.Hindi or CorvaneLanguage.Unknown)
            ? found : CorvaneLanguage.English,
    };
}

/// <summary>Stores the directions of an object's outline in the colours of its mesh, for a shader that reads them there.</summary>
public sealed class OutlineMeshApplication : Component
{
    /// <summary>Corners whose surfaces meet at a larger angle, in degrees, keep their own directions.</summary>
    public float angle = 45;

    public void Apply()
    {
        if (Get<Drawable>() is not { Mesh: { } mesh } drawable) return;
        var colors = MeshNormalSolver.SmoothNormals(mesh.Positions, mesh.Normals, angle)
            .Select(static normal => (normal + Vector3.One) / 2).Select(static share => new Color(share.X, share.Y, share.Z, 0));
        drawable.Mesh = new(mesh.Positions, mesh.Normals, [.. colors], mesh.Indices);
    }
}
