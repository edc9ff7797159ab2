namespace Game;

/// <summary>Shows a new player which button to press. A glove points at the button, and the rest of the menu goes dark.</summary>
public sealed class GuidingLight : Component
{
    const float DimSeconds = 0.6f, DimmedAlpha = 0.3f;

    PointingGlove glove = null!;

    CanvasGroup everything = null!;

    readonly List<Lit> lit = [];
    Rect? pressed, around;
    GoKey? addedKey;
    bool isOn, isDark;
    float darkness;

    /// <summary>The canvas group of an element that stays bright, and the group's former settings. They are restored later.</summary>
    readonly record struct Lit(CanvasGroup Group, bool WasEnabled, bool IgnoredParents, bool WasUsable, bool BlockedPointer);

    public static GuidingLight AddTo(UIDirector director)
    {
        var light = director.Object.Add<GuidingLight>();
        light.everything = director.Object.GetOrAdd<CanvasGroup>();
        light.glove = director.Rect.Part(PointingGlove.Template);
        return light;
    }

    /// <param name="press">the element to press next, or null while the player has to wait</param>
    /// <param name="with">an element that stays bright, but can't be pressed</param>
    /// <param name="wayBack">a button that leads back, which the player may press instead</param>
    /// <param name="darkens">whether to darken everything else; false in a popup, because the popup has already darkened the menu</param>
    public void LeadTo(Rect? press, Rect? with = null, Rect? wayBack = null, bool darkens = true)
    {
        if (isOn && pressed == press && around == with && lit.TrueForAll(static one => !one.Group.IsDestroyed)) return;
        PutOut();
        (pressed, around) = (press, with);
        if (with != null) Light(with, isUsable: false);
        if (press != null) Light(press, isUsable: true);
        if (wayBack != null) Light(wayBack, isUsable: true);
        if (press?.Get<Button>() != null && press.Get<GoKey>() == null) addedKey = press.Object.Add<GoKey>();
        glove.PointAt(press);
        Switch(true, darkens);
        if (isDark) SceneReferences.MenuSounds.MuffleMusic();
    }

    public void Release()
    {
        if (!isOn) return;
        PutOut();
        (pressed, around) = (null, null);
        glove.PointAt(null);
        Switch(false, darkens: false);
    }

    protected override void Destroyed()
    {
        if (darkness > 0) Atmosphere.Current = OfficeRoof.Dusk;
    }

    void Switch(bool on, bool darkens)
    {
        isOn = on;
        (everything.Interactable, everything.BlocksPointer) = (!on, !on);
        if (isDark == darkens) return;
        isDark = darkens;
        SceneReferences.MenuSounds.clickFast?.Play();
        Tween.Kill(this);
        Tween.Value(owner: this, darkness, isDark ? 1 : 0, DimSeconds, Darken).RealTime();
        if (!isDark) SceneReferences.MenuSounds.UnmuffleMusic();
    }

    void Darken(float share)
    {
        darkness = share;
        everything.Alpha = float.Lerp(1, DimmedAlpha, share);
        Atmosphere.Current = OfficeRoof.LitBy(1 - share);
    }

    void Light(Rect rect, bool isUsable)
    {
        var known = rect.Object.Get<CanvasGroup>();
        var group = known ?? rect.Object.Add<CanvasGroup>();
        lit.Add(new(group, known is { IsEnabled: true }, group.IgnoresParents, group.Interactable, group.BlocksPointer));
        group.IsEnabled = true;
        group.IgnoresParents = true;
        group.Interactable = isUsable;
        group.BlocksPointer = isUsable;
    }

    void PutOut()
    {
        foreach (var (group, wasEnabled, ignoredParents, wasUsable, blockedPointer) in lit)
            if (group.Exists())
            {
                group.IsEnabled = wasEnabled;
                group.IgnoresParents = ignoredParents;
                group.Interactable = wasUsable;
                group.BlocksPointer = blockedPointer;
            }
        lit.Clear();
        if (addedKey.Exists()) addedKey.Remove();
        addedKey = null;
    }
}
