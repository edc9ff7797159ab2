/*
 * Builds the revive panel from top to bottom: title, greeting, seconds badge, the row of ways to
 * revive, and the button to decline. The recipe stores the parts in the panel's fields and ties
 * each button to its handler. Texts that depend on the run, such as the price and the seconds,
 * stay empty here and are filled in by Show.
 */
namespace Game;

public sealed partial class RevivePanel
{
    /// <summary>
    /// MostTextWidth limits the words on the ad button. MostRegardsWidth limits the greeting, and
    /// ShowRegards applies it after setting each new text.
    /// </summary>
    const float ButtonHeight = 250, BadgeSize = 260, MostTextWidth = 480, MostRegardsWidth = 1050;

    const float IgnoresKeysFor = 1.5f;

    public Label title;

    /// <summary>The face and the greeting of the enemy that killed the agent.</summary>
    public Rect regards;

    public Rect secondsBadge;
    public Label labelTimer;
    public Label labelAdRevivesLeft;
    public Label labelReviveGemPrice;
    public Button reviveAdButton;
    public Button reviveGemsButton;
    public Button reviveVipButton;
    public Button noThanksButton;

    /// <summary>Makes Enter press the gems button. If there is also an ad button, Enter presses the ad button instead.</summary>
    public GoKey gemsKey;
    public AdFetchSpinner adSpinner;

    public static readonly Template<RevivePanel> Template = Recipe.Of<RevivePanel>((panel, root) =>
    {
        panel.title = root.Text("revive_title", TextLook.ScreenTitle with { Size = 200 });
        panel.title.Rect.Pin(Align.Top, 0, 370).Wide(Theme.WindowMargin);

        panel.regards = root.Row(gap: 24).Pin(Align.Top, 0, 565);
        panel.regards.Icon(null, 120);
        panel.regards.Label(TextLook.Small with { Size = 66, Outline = 0.15f });

        // The badge's centre, not its top edge, belongs at 1690, so it starts at 1690 - 130 =
        // 1560. A corner radius of half its size makes it a circle.
        panel.secondsBadge = root.Child("Seconds").Pin(Align.Top, 0, 1690 - BadgeSize / 2).Sized(BadgeSize, BadgeSize);
        panel.secondsBadge.Ground(Theme.DimTop, BadgeSize / 2).Edged(SignalColors.Agency, 14);
        panel.labelTimer = panel.secondsBadge.Label(TextLook.Number with { Size = 170 });

        // All three buttons are made here. ShowWays then leaves active the ad and gems buttons,
        // the gems button alone, the VIP button alone, or none.
        var ways = root.Row(gap: 40).Pin(Align.Top, 0, 1890);
        panel.reviveAdButton = ways.EmptyButton(ButtonLook.Go, panel.OnReviveButtonAd, ButtonHeight);
        panel.reviveAdButton.Rect.Icon(Icon.Of("Television"), 200);
        var words = panel.reviveAdButton.Rect.Column(gap: 0);
        words.Text("get_up", TextLook.GoButton with { Size = 130, OutlineColor = ButtonLook.Go.Line }).AtMost(MostTextWidth);
        panel.labelAdRevivesLeft = words.Label(TextLook.Small with { Color = ButtonLook.Go.Line, Outline = 0 });
        panel.adSpinner = AdFetchSpinner.AddTo(panel.reviveAdButton, AdPlacements.RewardedRevivePlayer);

        panel.reviveVipButton =
            ways.Button("get_up", panel.OnReviveButtonVip, ButtonLook.Go, TextLook.GoButton with { Size = 130 }, height: ButtonHeight);
        panel.reviveVipButton.Rect.Sized(860, ButtonHeight);

        panel.reviveGemsButton = ways.EmptyButton(ButtonLook.Gems, panel.OnReviveButtonGems, ButtonHeight);
        panel.reviveGemsButton.Rect.Icon(Icon.Of("Gems"), 170);
        panel.labelReviveGemPrice = panel.reviveGemsButton.Rect.Label(TextLook.GoButton with { Size = 130, OutlineColor = ButtonLook.Gems.Line });

        // The three share one calm time, so whichever of them ShowWays offers, its key behaves
        // alike.
        foreach (var button in (Button[])[panel.reviveAdButton, panel.reviveVipButton, panel.reviveGemsButton])
            button.Object.Add<GoKey>().Calm = IgnoresKeysFor;
        // Kept in a field because ShowWays switches it for each offer.
        panel.gemsKey = panel.reviveGemsButton.Pays();

        panel.noThanksButton = root.Button("stay_down", panel.OnNoThanksButton, ButtonLook.Quiet, height: Theme.LeastButton);
        panel.noThanksButton.NeedsReading = true;
        panel.noThanksButton.Rect.Pin(Align.Top, 0, 2190);
    });
}
