namespace Game;

// These members work, but the game does not call them at present.

public abstract partial class UIDirector
{
    public void LogPopups() => Log.Info($"[{string.Join(",", popups.Select(popup => $"\"{popup.Name}\""))}]");

    public void CheckForMissingPopups()
    {
        var found = Object.AllInChildren<UIPopup>();
        Log.Info($"PopupsFound = {found.Count}");
        foreach (var popup in found)
            if (!popups.Exists(template => template.ComponentType == popup.GetType())) Log.Info($"<color=red>{popup.Name}</color>");
    }

    public void ExitAllPanels(bool withAnimation)
    {
        foreach (var panel in panels) panel.Hide(withAnimation);
    }
}

public sealed partial class FloatingErrorText
{
    public void SetColor(Color color) => FindLabel().Color = color;
}

public sealed partial class FlyingUIElement
{
    /// <summary>Makes icons appear at random places in a box in the middle of the screen, and fly to their counter.</summary>
    /// <param name="size">1 is a box of 80 % of the screen's width and 40 % of its height</param>
    public static void SpawnSquare(FlyingKind kind, int amount, float size = 1, int maxCoins = MostIcons) => Spawn(kind, amount, maxCoins, root =>
        root.TransformPoint(new(RandomSource.Range(-0.4f, 0.4f) * size * Screen.Width, RandomSource.Range(-0.2f, 0.2f) * size * Screen.Height, 0)));
}

public sealed partial class AnimationFading
{
    public void Restart()
    {
        Stop();
        if (Get<CanvasGroup>() is { } group) group.Alpha = 1;
        Play();
    }
}

public sealed partial class AnimationFloating
{
    public void Restart()
    {
        Stop();
        FollowLayout();
        risen = 0;
        Show();
        Play();
    }
}

public sealed partial class Popover
{
    public void ShowPopover(float x, float y, string text) =>
        ShowPopover(x, y, view => view.Label(TextLook.Text, text).Rect.Sized(760, 0));

    public void ShowPopover(float x, float y, Action<Rect> build) => Show(new(x, y), IsInUpperHalf(y), build);
}

public static partial class PopupShowCounter
{
    public static void Init() => _ = Counts;

    public static void Reset(string popup)
    {
        Counts.Remove(popup);
        Save();
    }

    public static void ResetAll()
    {
        Counts.Clear();
        Save();
    }

    public static void LogData() => Log.Info($"{{ {string.Join(",", Counts.Select(entry => $"\"{entry.Key}\":{entry.Value}"))} }}");
}

public sealed partial class SplitBar
{
    /// <summary>Sets a part's share of the bar's width, from 0 to 1. The change shows when the bar is laid out again.</summary>
    public void SetSize(int index, float share)
    {
        if (index >= 0 && index < sizes.Length) sizes[index] = share;
    }
}

public sealed partial class UIElementFill
{
    /// <summary>Lets an element stay when the next <see cref="SetFill"/> replaces the others.</summary>
    public void ForgetElement(int index)
    {
        if (index >= 0 && index < spawnedElements.Count) spawnedElements.RemoveAt(index);
    }
}

public sealed class ClickAnywhereButton : Component
{
    public event Action? onClick;

    protected override void Frame()
    {
        if (Input.Pointers.Any(static pointer => pointer.Phase is PointerPhase.Up or PointerPhase.Cancel)) onClick?.Invoke();
    }
}

/// <summary>A button that works even where it is covered or clipped.</summary>
public class MaskIgnoringRectButton : Component
{
    public bool interactable = true;

    public event Action? OnClick;

    public virtual bool IsInteractable() => interactable && CanvasGroup.AllowUse(Object);

    protected override void Frame()
    {
        for (var i = 0; i < Input.Pointers.Count; i++)
            if (Input.Pointers[i].Phase == PointerPhase.Up && IsInteractable() && this.Rect.Contains(Input.Pointers[i].Position))
            {
                OnClick?.Invoke();
                return;
            }
    }
}

/// <summary>Moves an element below a notch at the top of the screen.</summary>
public sealed class SafeArea : Component
{
    /// <summary>How far the element may reach into the notch.</summary>
    public float ignoredSafeAreaSize;
    public float offsetMultiplier = 1;

    public static float OffsetFor(float ignored) => Math.Max(Screen.InsetTop - ignored, 0);

    protected override void Started() =>
        this.Rect.AnchoredPosition -= new Vector2(0, OffsetFor(ignoredSafeAreaSize) * offsetMultiplier);
}

/// <summary>Moves the upper edge of a panel below a notch at the top of the screen. The lower edge stays in its place.</summary>
public sealed class SafeAreaPanel : Component
{
    public float ignoredSafeAreaSize;

    protected override void Started()
    {
        var rect = this.Rect;
        rect.AnchorMax -= new Vector2(0, SafeArea.OffsetFor(ignoredSafeAreaSize) / Screen.Height);
    }
}

public sealed class CardAnimationListener : Component
{
    public event Action? OnAnimEnd;

    public void OnCardAnimationEnded() => OnAnimEnd?.Invoke();
}

public sealed class DifficultyAnimListener : Component
{
    public Action? OnFly;
    public Action? OnComplete;

    public void Fly() => OnFly?.Invoke();

    public void Complete() => OnComplete?.Invoke();
}

/// <summary>Waits, moves an element, puts it back at once, and begins again.</summary>
public sealed class UIMove : Component
{
    public float duration = 1;
    public float delay;
    public Vector3 deltaMove;
    public Ease ease;

    protected override void Started() =>
        Tween.Sequence(owner: this).Wait(delay).Append(Object.MoveLocalBy(deltaMove, duration).With(ease)).Repeat();
}

/// <summary>A bubble that stays beside an object and points at it with an arrow.</summary>
public sealed class PopoverBubble : Component
{
    const float SizeWithMargin = 1.1f, ArrowReach = 0.3f;

    public SceneObject anchor = null!;
    public Rect arrow = null!;

    public Rect fitRect = null!;

    public float addedOffsetArrowY;
    public float addedOffsetBubbleY;

    /// <summary>Mirrors the arrow if the bubble is to the left of <see cref="fitRect"/>'s pivot.</summary>
    public bool flipArrow;

    /// <summary>Like <see cref="flipArrow"/>, but only for the next <see cref="Reposition"/>.</summary>
    public bool flipArrowOnce;

    bool started;
    Matrix4x4 anchorBefore;

    public bool currentFaceBot { get; private set; }

    public void Reposition(bool force)
    {
        if (!started || !anchor.Exists() || (anchor.WorldMatrix == anchorBefore && !force) || Canvas.Of(this) is not { } canvas) return;
        anchorBefore = anchor.WorldMatrix;
        var rect = this.Rect;
        var (size, pivot, tip) = (rect.Size, rect.Pivot, arrow.Height);
        var point = fitRect.FromScreen(canvas.ToScreen(anchor.Position));
        var (low, high) = (fitRect.Min, fitRect.Max);
        currentFaceBot = MathF.Abs(low.Y - point.Y) > MathF.Abs(high.Y - point.Y);

        var x = ClampOrCentre(point.X, low.X + SizeWithMargin * size.X * pivot.X, high.X + SizeWithMargin * size.X * (pivot.X - 1));
        var y = currentFaceBot ? point.Y + size.Y * (pivot.Y - 1) - tip * arrow.Pivot.Y : point.Y + size.Y * pivot.Y + tip * arrow.Pivot.Y;
        y = ClampOrCentre(y, low.Y + SizeWithMargin * size.Y * pivot.Y, high.Y + SizeWithMargin * size.Y * (pivot.Y - 1));
        y += currentFaceBot ? -addedOffsetBubbleY : addedOffsetBubbleY;
        Object.Position = fitRect.Object.TransformPoint(new(x, y, 0));

        var reach = size.X * ArrowReach;
        var arrowX = Math.Clamp(rect.FromScreen(canvas.ToScreen(anchor.Position)).X, -reach, reach);
        var arrowY = currentFaceBot ? addedOffsetArrowY + size.Y * (1 - pivot.Y) : -(addedOffsetArrowY + size.Y * pivot.Y);
        arrow.Object.LocalPosition = new(arrowX, arrowY, 0);
        arrow.Object.LocalEulerAngles = new(0, 0, currentFaceBot ? 180 : 0);
        if (!flipArrow && !flipArrowOnce) return;
        arrow.Object.LocalScale = new(x > 0 ? 1 : -1, 1, 1);
        if (flipArrowOnce) flipArrow = flipArrowOnce = false;
    }

    public void RepositionForce() => Reposition(force: true);

    protected override void Started() => started = true;

    protected override void LaidOut() => Reposition(force: false);

    static float ClampOrCentre(float at, float low, float high) => low > high ? (low + high) / 2 : Math.Clamp(at, low, high);
}

/// <summary>A row in a popover. It shows how many cards of one rarity there are.</summary>
public sealed class PopoverCardElement : Component
{
    public List<(Rarity Rarity, SceneObject Shown)> rarities = [];
    public List<(Rarity Rarity, SceneObject Shown)> layouts = [];
    public Label amountLabel = null!;

    public void Setup(Rarity rarity, int amount)
    {
        foreach (var (of, shown) in rarities.Concat(layouts)) shown.Active = of == rarity;
        amountLabel.Text = $"x{amount}";
    }
}

/// <summary>A countdown, shown by an image that empties. Slow motion slows the countdown.</summary>
public sealed class UIImageTimer : Component
{
    public Image? image;

    float duration;
    float remaining;
    bool isRunning;
    bool isPaused;

    public event Action? OnTimerUp;

    public void InitTimer(float seconds)
    {
        duration = seconds;
        remaining = seconds;
        isRunning = true;
        isPaused = false;
        Show();
    }

    public void Pause() => isPaused = true;

    public void Resume() => isPaused = false;

    protected override void Frame()
    {
        if (!isRunning || isPaused) return;
        remaining -= Time.RealDelta * Time.Scale;
        Show();
        if (remaining > 0) return;
        isRunning = false;
        OnTimerUp?.Invoke();
    }

    void Show()
    {
        image ??= Get<Image>();
        if (image != null) image.FillAmount = duration > 0 ? remaining / duration : 0;
    }
}

/// <summary>A slice of a disc. An image shows at most <see cref="spriteDegrees"/>, so a wide slice consists of several images.</summary>
public sealed class CircleSpriteElement : CircleElement
{
    const int MostPieces = 10;

    public float spriteDegrees = 90;
    public Color color = Color.White;

    public Template<Image>? imageTemplate;

    readonly List<Image> images = [];

    public IReadOnlyList<Image> Images => images;

    public override void UpdateLayout()
    {
        var count = 0;
        var start = 0f;
        for (var left = widthDegrees; left > 0 && count < MostPieces; count++)
        {
            var width = Math.Min(left, spriteDegrees);
            if (count == images.Count) images.Add(CreatePiece());
            var piece = images[count];
            piece.Object.LocalEulerAngles = new(0, 0, -start);
            (piece.Color, piece.FillAmount) = (color, width / 360);
            left -= width;
            start += width;
        }
        while (images.Count > count)
        {
            images[^1].Object.DestroyNow();
            images.RemoveAt(images.Count - 1);
        }
    }

    Image CreatePiece()
    {
        var piece = imageTemplate?.Create(Object) ?? SceneObject.New("ImageElement", Object).Add<Image>();
        piece.Object.Layer = Object.Layer;
        piece.Fill = ImageFill.Radial;
        piece.Rect.Anchor(0.5f, 0.5f).AnchoredPosition = Vector2.Zero;
        piece.Rect.Size = this.Rect.Size;
        return piece;
    }
}

/// <summary>An icon with an amount, shown for a moment.</summary>
public sealed class FadingResourceCount : Component
{
    const float Seconds = 0.5f;

    public Image icon = null!;
    public Label label = null!;

    public static readonly Template<FadingResourceCount> Template = Recipe.Of<FadingResourceCount>((count, root) =>
    {
        var row = root.Pin(Align.Center).Row(gap: 12);
        count.icon = row.Icon(null, 90);
        count.label = row.Label(TextLook.Number);
    });

    public void Setup(Icon? picture, string amount)
    {
        if (picture != null) icon.Icon = picture;
        label.Text = amount;
        Tween.Kill(Object);
        Tween.Delay(Object, Seconds, Object.Destroy).RealTime();
    }
}
