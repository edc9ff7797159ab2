/*
 * Builds the objects of the popup and fills the fields that the animation and the setup write to.
 * The stage at the top holds the weapon between two rows of arrows, with beams and a flash behind
 * a rounded mask. The column below holds progress, damage, bonuses, price and buttons. Several
 * objects share a place and take turns, which ResetView and OnLimitBreakAnimFinished control.
 */
namespace Game;

public sealed partial class MenuLimitBreakPopup
{
    const float Sides = 36, TitleSides = 140, Gap = 24, ArrowSize = 110, BeamsSize = 1500, ButtonHeight = 200, BarHeight = 56;

    /// <summary>
    /// Holds both the stage and the column, so one flag turns their controls off during the
    /// animation. The close button is switched separately.
    /// </summary>
    public CanvasGroup viewLimitBreaks;
    public Label title;
    public RarityGround background;

    public ConstantRotation rotatingBeams;
    public InterfaceAnimator arrowsAnimatorLeft;
    public InterfaceAnimator arrowsAnimatorRight;

    public Rect weaponParentForAnim;
    public WeaponStand weaponFitRect;

    public Rect animationElementParent;
    public Image flash;

    public LimitBreakProgress progressParent;
    public Label damageNext;
    public Label damageIncrease;
    public BonusList bonuses;
    public Rect requirementsParent;

    /// <summary>After a limit break, the weapon starts again at rank 0. These empty stars show how many ranks it can gain.</summary>
    public RankStars newStars;
    public Button limitBreakButton;
    public Button continueButton;

    public static readonly Template<MenuLimitBreakPopup> Template = Card<MenuLimitBreakPopup>((popup, card) =>
    {
        var view = card.Column(Gap).Filled().Stretch();
        popup.viewLimitBreaks = view.Object.Add<CanvasGroup>();
        popup.AddStage(view.Child("Stage").Grow());

        var below = view.Column(Gap).Filled().Padded(Sides, 0);
        popup.progressParent = below.Child().Sized(0, BarHeight).Object.Add<LimitBreakProgress>();
        var damage = below.Row(gap: 22);
        damage.Text("stat_damage", TextLook.QuietText);
        popup.damageNext = damage.Label(TextLook.BigNumber);
        popup.damageIncrease = damage.Label(TextLook.BigNumber with { Color = Theme.Better });
        popup.bonuses = below.Part(BonusList.Template);
        // The price and the stars that replace it share this box of fixed height, so the buttons
        // below do not move when they swap.
        var price = below.Child().Sized(0, LimitBreakMaterialRequirementCell.Height);
        popup.requirementsParent = price.Row(Gap);
        var gain = price.Column();
        popup.newStars = gain.Child().Sized(900, 150).Object.Add<RankStars>();
        popup.newStars.Radius = 70;
        gain.Text("limit_broken", TextLook.Number);

        popup.limitBreakButton = Step("raise_limit", popup.OnLimitBreakButton, ButtonLook.Go);
        popup.limitBreakButton.Pays().PriceAbove = popup.requirementsParent;
        // Continuing is closing. OnCloseButton does nothing while the close button is off, so this
        // button depends on OnLimitBreakAnimFinished turning that on again.
        popup.continueButton = Step("right", popup.OnCloseButton, ButtonLook.Pay);
        below.Space(12);
        // Covers the whole card, so the flying icons can cross from the price to the stage.
        popup.animationElementParent = card.Cover();

        // Both buttons get the same height, because one takes the place of the other after the
        // limit break.
        Button Step(string key, Action operation, ButtonLook look)
        {
            var button = below.Button(key, operation, look, TextLook.GoButton, height: ButtonHeight);
            button.Object.Add<GoKey>();
            return button;
        }
    });

    void AddStage(Rect stage)
    {
        background = stage.Cover().Object.Add<RarityGround>();
        background.Corner = Theme.PopupCorner;
        var clip = stage.Cover(8);
        // The mask lies 8 inside the background, and a corner smaller by the same 8 keeps the two
        // curves parallel.
        clip.Object.Add<Mask>().Corner = Theme.PopupCorner - 8;
        var beams = clip.Child("Beams").Sized(BeamsSize, BeamsSize);
        var rays = beams.Object.Add<Image>();
        rays.Shape = QuadShape.Rays;
        rays.Count = 12;
        rays.Color = Color.White.WithAlpha(0.22f);
        rays.TakesPointer = false;
        rotatingBeams = beams.Object.Add<ConstantRotation>();
        // The beams follow real time, as the tweens of this popup do, so a change of the game's
        // time scale does not put them out of step.
        rotatingBeams.useUnscaledDelta = true;
        flash = clip.Child().Sized(BeamsSize, BeamsSize).Object.Add<Image>();
        flash.Shape = QuadShape.Glow;
        flash.Color = Color.White.WithAlpha(0);
        flash.TakesPointer = false;

        title = stage.Text("raise_limit", TextLook.PopupTitle);
        title.Rect.Pin(Align.Top, 0, 44).Wide(TitleSides);
        var stand = stage.Child().Stretch(2 * ArrowSize, 2 * ArrowSize, 230, 60);
        weaponFitRect = stand.Object.Add<WeaponStand>();
        // The animation moves only this child. The stand around it keeps still, so the icons have
        // a fixed target in its centre even while the weapon is knocked about.
        weaponFitRect.holder = weaponParentForAnim = stand.Child("Weapon").Sized(1, 1);
        // Each row points inwards, at the weapon.
        arrowsAnimatorLeft = Arrows(Game.Sign.Right, Align.Left);
        arrowsAnimatorRight = Arrows(Game.Sign.Left, Align.Right);

        InterfaceAnimator Arrows(Sign sign, Align side)
        {
            var row = stage.Row(gap: -20).Pin(side, Sides, -60);
            var marks = Enumerable.Range(0, 3).Select(_ => row.Sign(sign, ArrowSize)).ToArray();
            // The blink follows the order of the array. Turning it round on the right makes both
            // sides run from the outer edge to the weapon.
            if (side == Align.Right) Array.Reverse(marks);
            foreach (var mark in marks) mark.Color = Color.White.WithAlpha(QuietArrow);
            // The names have to match those that SetArrows plays.
            return row.Object.Add<InterfaceAnimator>().State("ArrowBlinkAnim", () => BlinkInTurn(marks))
                .State("ArrowBlinkAll", () => BlinkTogether(marks));
        }
    }
}
