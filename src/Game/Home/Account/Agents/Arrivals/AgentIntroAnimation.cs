/*
 * Stages an agent's entrance on the podium with timed tweens, and borrows the podium's guest
 * place, the portrait view and the roof light for it. Play sets the words and the guest, then runs
 * LetFall, which calls Land after the fall, or calls Land at once when nothing is animated. End
 * stops the tweens and gives back what was borrowed, so each Play needs an End, either from its
 * caller or from the next Play.
 */
namespace Game;

/// <summary>Shows a new agent: the roof gets dark, the agent falls onto the podium, and the other agents celebrate.</summary>
public sealed class AgentIntroAnimation : Component
{
    /// <summary>The vertical position of the agent's feet on the canvas, from 0 at the top to 1 at the bottom.</summary>
    const float FeetTop = 0.655f;

    /// <summary>The agent's height, as a share of the canvas's height.</summary>
    const float AgentHeight = 0.4f;

    /// <summary>
    /// The fall begins at 0.75 s and lasts 0.2 s, so the agent lands 0.95 s after Play.
    /// </summary>
    const float DarkSeconds = 0.5f, FallsAt = 0.75f, FallSeconds = 0.2f, FallsFrom = 4, LightSeconds = 0.25f, Squash = 0.25f, SquashSeconds = 0.5f;
    const float WordSeconds = 0.5f, WordsApart = 0.35f;
    const float TitleTop = 168, SubtitleTop = 384, SentenceTop = 1626, MostTextWidth = 1200;

    public Label titleLabel = null!;
    public Label subtitleLabel = null!;
    public Label sentenceLabel = null!;
    public Confetti confetti = null!;

    /// <summary>
    /// The agent is set only while an entrance runs, and End uses it as that flag. guestBefore
    /// keeps the podium's earlier guest for End to invite again.
    /// </summary>
    Agent? agent, guestBefore;

    public static readonly Template<AgentIntroAnimation> Template = Recipe.Of<AgentIntroAnimation>((intro, root) =>
    {
        var whole = root.Cover();
        whole.FillsWindow = true;
        intro.confetti = whole.Object.Add<Confetti>();
        intro.titleLabel = root.Label(TextLook.ScreenTitle with { Size = 210 });
        intro.titleLabel.Rect.Pin(Align.Top, 0, TitleTop).Wide(Theme.WindowMargin);
        intro.subtitleLabel = root.Pill(TextLook.Number, ButtonLook.Gems);
        intro.subtitleLabel.Rect.Parent!.Pin(Align.Top, 0, SubtitleTop);
        intro.sentenceLabel = root.Pill(TextLook.Number with { Size = 68 });
        intro.sentenceLabel.Rect.Parent!.Pin(Align.Top, 0, SentenceTop);
    });

    /// <summary>
    /// Play turns the confetti off and Land turns it on, so its state also tells whether the agent
    /// has reached the podium.
    /// </summary>
    public bool HasLanded => confetti.IsEnabled;

    static PodiumAgent? Podium => SceneReferences.Podium;

    /// <summary>
    /// The pills are scaled through their parents, so that the background grows with the text. The
    /// order here is the order in which the words appear.
    /// </summary>
    Rect[] Words => [titleLabel.Rect, subtitleLabel.Rect.Parent!, sentenceLabel.Rect.Parent!];

    public void Play(Agent newcomer, string? title, string? subtitle, bool animated)
    {
        // Ends a running entrance first. Otherwise guestBefore would record the previous newcomer
        // as the guest to bring back.
        End();
        agent = newcomer;
        var data = newcomer.GetData()!;
        titleLabel.Text = title ?? data.title;
        subtitleLabel.Text = subtitle ?? LocalizedUIText.GetString(data.introSubtitle);
        sentenceLabel.Text = LocalizedUIText.GetString(data.greetingKey);
        sentenceLabel.AtMost(MostTextWidth);
        guestBefore = Podium?.Guest;
        Podium?.Invite(newcomer);
        SceneReferences.PortraitView?.ShowForNow(FeetTop, AgentHeight);
        confetti.IsEnabled = false;
        // Animated words begin at scale zero and wait for Land. The others have their full size
        // from the start.
        foreach (var word in Words) word.Object.LocalScale = animated ? default : Vector3.One;
        if (animated) LetFall();
        else Land();
    }

    public void ShowWeapon()
    {
        if (agent?.GetData()?.weapon is { } own) Podium?.preview.LoadNewWeapon(ItemController.GenerateTemporaryItemWeapon(own));
    }

    public void End()
    {
        // Makes a second End, or one without a Play, do nothing.
        if (agent == null) return;
        agent = null;
        // This also drops the delayed Land, which reads the agent and would fail now that it is
        // null.
        Tween.Kill([this, .. Words.Select(static word => word.Object)]);
        LightRoof(1);
        SceneReferences.RoofFriends?.Celebrate(false);
        SceneReferences.PortraitView?.ShowAsBefore();
        if (Podium is not { } podium) return;
        // The fall or the squash may be cut off midway, so the body is put back at its resting
        // place and size before the earlier guest returns.
        Tween.Kill(podium.preview.previewParent);
        (podium.preview.previewParent.LocalPosition, podium.preview.previewParent.LocalScale) = (default, Vector3.One);
        podium.Invite(guestBefore);
    }

    void LetFall()
    {
        Tween.Value(owner: this, 1f, 0, DarkSeconds, LightRoof).With(Ease.OutQuad).RealTime();
        // Without a podium there is no fall, but the delayed Land below still brings in the words.
        if (Podium?.preview.previewParent is { } body)
        {
            // The body is lifted at once, although it moves only after FallsAt, so it stays out of
            // place above the podium until then.
            body.LocalPosition = new(0, FallsFrom, 0);
            body.MoveLocalTo(default, FallSeconds).After(FallsAt).With(Ease.InQuad).RealTime();
        }
        Tween.Delay(owner: this, FallsAt + FallSeconds, Land).RealTime();
    }

    void Land()
    {
        Tween.Value(owner: this, 0f, 1, LightSeconds, LightRoof).RealTime();
        confetti.IsEnabled = true;
        SceneReferences.RoofFriends?.Celebrate(true);
        if (Podium?.preview is { } preview)
        {
            AgentRarityElements.GetRankUpEffectForRarity(agent!.GetData()!.rarity).Create(preview.Object);
            // The punch is (0.125, -0.25, 0.125): the body gets wider and lower as it hits the
            // podium.
            preview.previewParent.PunchScale(new(Squash / 2, -Squash, Squash / 2), SquashSeconds, swingsPerSecond: 4).RealTime();
        }
        // The words start 0, 0.35 and 0.7 s after the landing, so the last one is done after 1.2
        // s.
        for (var i = 0; i < Words.Length; i++) Words[i].ScaleTo(1, WordSeconds).After(i * WordsApart).With(Theme.Spring).RealTime();
    }

    static void LightRoof(float share) => Atmosphere.Current = OfficeRoof.LitBy(share);
}
