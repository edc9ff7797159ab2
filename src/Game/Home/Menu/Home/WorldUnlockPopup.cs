/*
 * Leads the celebration from opening until the new world has flown to its icon on the home page.
 * Show prepares everything unseen, and Frame calls Begin once the director has stopped earning.
 * When the unlock animation ends, OnElementUnlocked brings in the words and starts a timer, which
 * OnClick can cut short. FlyToWorldIcon then shrinks the world onto the icon, calls onFinished and
 * hides the popup.
 */
namespace Game;

/// <summary>Celebrates a new world or episode.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class WorldUnlockPopup : UIPopup
{
    const float DimSeconds = 0.2f, BeforeUnlock = 0.35f, WordSeconds = 0.35f, WordsApart = 0.25f, StaysSeconds = 1.5f, FlySeconds = 0.5f,
        BeforeFlight = 0.2f;

    /// <summary>
    /// Plays only between the end of the unlocking and the flight, which is how OnClick knows
    /// whether there is a wait to skip.
    /// </summary>
    Tween flyDelay;
    Action onFinished = static () => { };
    /// <summary>
    /// Set by Show and cleared by Begin, so that Frame starts the celebration once per showing.
    /// </summary>
    bool waitsForRewards;

    /// <summary>False while the background hides the roof, to save the computer the work.</summary>
    static bool DrawsRoof { set => SceneReferences.PortraitView?.Get<Camera>()!.IsEnabled = value; }

    static Rect Home => SceneReferences.UIDirector!.GetPanel<MenuViewer>()!.GetView<MenuViewStartGame>()!.GetWorldIconTransform();

    public static void Open(Action onFinished)
    {
        var director = SceneReferences.UIDirector!;
        // The callback is stored before the popup is queued, so it is in place whenever the popup
        // gets its turn.
        director.GetPopup<WorldUnlockPopup>()!.onFinished = onFinished;
        director.PrependPopup<WorldUnlockPopup>();
    }

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        var isEpisode = CampaignProgress.AreEpisodesActive();
        worldTitle.Text = isEpisode
            ? LocalizedUIText.GetString("episode_n", EpisodeController.GetData().episode + 1)
            : WorldController.GetWorldName(WorldController.GetSelectedWorldType());
        unlockedLabel.Text = LocalizedUIText.GetString(isEpisode ? "new_episode_unlocked" : "new_world_unlocked");
        // A scale of zero hides the words until OnElementUnlocked lets them grow.
        worldTitle.Object.LocalScale = unlockedLabel.Rect.Parent!.Object.LocalScale = default;
        (unlockElement.Object.LocalScale, unlockElement.Rect.AnchoredPosition) = (new(1), WorldPlace);
        unlockElement.Setup(isEpisode);
        waitsForRewards = true;
        // The locked world stays out of sight until Begin, while rewards may still be arriving.
        unlockElement.Object.Active = false;
        background.Alpha = 0;
    }

    protected override void Frame()
    {
        if (waitsForRewards && !director.IsEarning) Begin();
        // The roof can be seen through the background at any alpha below 1, so its camera stops
        // only when the background is fully opaque.
        DrawsRoof = background.Alpha < 1;
    }

    /// <summary>
    /// Frame no longer runs once the popup is disabled, so the camera is turned on here in case it
    /// was still off.
    /// </summary>
    protected override void Disabled() => DrawsRoof = true;

    void Begin()
    {
        waitsForRewards = false;
        var (isEpisode, sounds) = (CampaignProgress.AreEpisodesActive(), SceneReferences.MenuSounds);
        (isEpisode ? sounds.episodeUnlocked : sounds.worldUnlocked)?.Play();
        background.FadeTo(1, DimSeconds).RealTime();
        unlockElement.Object.Active = true;
        unlockElement.PlayUnlockAnimation(OnElementUnlocked, BeforeUnlock);
    }

    void OnElementUnlocked()
    {
        foreach (var friend in friends)
        {
            friend.Clip = "Cheer";
            friend.Object.GetOrAdd<RepeatsClip>();
        }
        worldTitle.Rect.ScaleTo(1, WordSeconds).With(Ease.OutBack).RealTime();
        unlockedLabel.Rect.Parent!.ScaleTo(1, WordSeconds).After(WordsApart).With(Ease.OutBack).RealTime();
        flyDelay = AfterReal(StaysSeconds, FlyToWorldIcon);
    }

    public void OnClick()
    {
        // Clicks during the unlocking or the flight are ignored, so a second flight cannot begin.
        if (!flyDelay.IsPlaying) return;
        // If the timer kept running, it would start the flight again.
        flyDelay.Kill();
        FlyToWorldIcon();
    }

    void FlyToWorldIcon()
    {
        worldTitle.Rect.ScaleTo(0, WordSeconds).With(Ease.InQuad).RealTime();
        unlockedLabel.Rect.Parent!.ScaleTo(0, WordSeconds).With(Ease.InQuad).RealTime();
        // The fade has the same delay and length as the flight, so the roof is fully visible when
        // the world lands.
        background.FadeTo(0, FlySeconds).After(BeforeFlight).RealTime();
        unlockElement.HideBeams();
        // The scale that makes the element as high as the icon. The inner scale counts too: for an
        // icon of 300, a height of 1460 and a narrow window's 0.8, it is 300 / 1168, about 0.26.
        var size = Home.Height / (unlockElement.Rect.Height * unlockElement.whole.Object.LocalScale.Y);
        unlockElement.Rect.ScaleTo(size, FlySeconds).After(BeforeFlight).With(Ease.OutQuart).RealTime();
        unlockElement.Object.MoveTo(Home.Center, FlySeconds).After(BeforeFlight).With(Ease.OutQuart).RealTime().Then(() =>
        {
            // onFinished may open a new chest. If Hide came first, another waiting popup would open before the chest.
            onFinished();
            Hide(withAnimation: false);
        });
    }

    /// <summary>
    /// The argument is ignored and the base animation is left out, because Begin does its own
    /// fading.
    /// </summary>
    public override void ShowAnimation(bool withAnimation) => base.ShowAnimation(withAnimation: false);
}
