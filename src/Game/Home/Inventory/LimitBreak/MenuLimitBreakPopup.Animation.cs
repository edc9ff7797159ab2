/*
 * Plays the limit break: the icons of the weapon parts fly to the weapon one after another and
 * knock it back, while arrows and beams speed up. PlayLimitBreakAnimation puts the flights from
 * Fly on one timeline, each flight calls HitWeapon as it lands, and OnLimitBreakAnimFinished then
 * reveals the result. The weapon's data has already changed by that time, so the last part reads
 * the new values from it. ResetView returns the popup to its waiting state, both when it opens and
 * before the flights.
 */
namespace Game;

public sealed partial class MenuLimitBreakPopup
{
    const float LaunchSeconds = 1.0875f;

    /// <summary>How far the icon of a weapon part moves back before it flies to the weapon, in metres.</summary>
    const float DrawBack = 1;

    /// <summary>How far each hit pushes the weapon back, in metres.</summary>
    const float Knock = 0.35f;

    const float RiseSeconds = 0.75f, RisenScale = 1.35f, ShootSeconds = 0.375f, HitAfter = 0.175f, ShrinkSeconds = 0.2f, KnockSeconds = 0.35f;
    /// <summary>
    /// Blinks start and end at the alpha QuietArrow, so a repeat does not jump.
    /// </summary>
    const float QuietArrow = 0.18f, BlinkSeconds = 0.16f;
    const float CalmBeams = 30, FastestBeams = 12, BeamsGain = 8, LastBeams = 80, FastestArrows = 3, ArrowsGain = 1.5f;
    const float ProgressSeconds = 0.25f, DamageSeconds = 0.6f, ButtonSeconds = 0.35f, BonusesApart = 0.1f, FlashSeconds = 0.8f;

    void ResetView()
    {
        // Running tweens have to stop first, or they would overwrite the values set below.
        Tween.Kill(this, weaponParentForAnim, flash, progressParent, continueButton.Object);
        animationElementParent.Object.DestroyChildren();
        SetArrows("ArrowBlinkAnim", 1);
        viewLimitBreaks.Interactable = closeButton.Interactable = limitBreakButton.Interactable = true;
        limitBreakButton.Object.Active = requirementsParent.Object.Active = true;
        // The parent of the stars is switched, not the stars alone, because it also holds the text
        // that belongs to them.
        continueButton.Object.Active = newStars.Rect.Parent!.Object.Active = false;
        weaponParentForAnim.AnchoredPosition = default;
        weaponParentForAnim.Object.LocalScale = new(1);
        weaponParentForAnim.Object.LocalEulerAngles = WeaponStand.Held;
        flash.Color = Color.White.WithAlpha(0);
        rotatingBeams.rotation = new(0, 0, CalmBeams);
    }

    void PlayLimitBreakAnimation()
    {
        Sounds.limitBreakUnderLayer?.Play();
        ResetView();
        // Has to follow ResetView, which has just turned these on. OnCloseButton also reads the
        // state of the close button, so this blocks closing until the end.
        viewLimitBreaks.Interactable = closeButton.Interactable = limitBreakButton.Interactable = false;
        var cells = RequirementCells.ToList();
        var flights = Tween.Sequence(owner: this);
        // Spreads the starts evenly, whatever the number of parts. With 4 cells they are about
        // 0.27 seconds apart, and the last starts at about 0.82.
        for (var i = 0; i < cells.Count; i++) flights.Insert(LaunchSeconds * i / cells.Count, Fly(cells[i], isEven: i % 2 == 0));
        var began = Time.RealNow;
        flights.EachStep(() => SpeedUp(Time.RealNow - began)).Then(OnLimitBreakAnimFinished).RealTime();
    }

    Tween Fly(LimitBreakMaterialRequirementCell cell, bool isEven)
    {
        var icon = cell.CreateFlyableIcon(animationElementParent).Object;
        var (from, to) = (icon.Position, weaponFitRect.Rect.Center);
        // Points from the weapon to the cell. Adding it draws the icon back before the shot, and
        // subtracting it in HitWeapon pushes the weapon along the icon's path.
        var away = Vector3.Normalize(from - to);
        // Each icon is made before the timeline starts, so it stays hidden until its own turn.
        icon.Active = false;
        // The icon rises for 0.75 seconds and then shoots for 0.375. The hit comes 0.175 seconds
        // into the shot, as the icon starts to shrink, and the 0.2 seconds of shrinking end
        // together with the shot.
        return Tween.Sequence(owner: icon)
            .Call(() =>
            {
                icon.Active = true;
                cell.Object.ScaleTo(0, ShrinkSeconds).With(Ease.InQuad).RealTime();
                Sounds.limitBreakFlyMat?.Play();
            })
            .Append(icon.MoveTo(from + away * DrawBack, RiseSeconds).With(Ease.OutQuad))
            .Join(icon.ScaleTo(RisenScale, RiseSeconds).With(Ease.OutQuart))
            .Join(icon.ShakeTurn(new(0, 0, 20), RiseSeconds))
            .Append(icon.MoveTo(to, ShootSeconds).With(Ease.InOutQuad))
            .Join(icon.ScaleTo(0, ShrinkSeconds).After(HitAfter).AtStart(() => HitWeapon(away, isEven)));
    }

    void HitWeapon(Vector3 from, bool isEven)
    {
        Sounds.limitBreakCountMat?.Play();
        Flash(0.5f, BlinkSeconds * 2);
        var body = weaponParentForAnim.Object;
        Tween.Kill(body);
        // The weapon has to be back in place before its position is read. If a hit landed during
        // the last knock, the pushed position would count as rest, and the weapon would drift
        // further with each hit.
        weaponParentForAnim.AnchoredPosition = default;
        var rest = body.Position;
        body.Position = rest - from * Knock;
        // Hits tilt the weapon to alternate sides: 3 degrees for even ones, and a random 3 to 7
        // the other way for odd ones.
        body.LocalEulerAngles = WeaponStand.Held + new Vector3(0, 0, isEven ? 3 : -RandomSource.Range(3, 7));
        body.MoveTo(rest, KnockSeconds).With(Ease.InCirc).RealTime();
    }

    void SpeedUp(float seconds)
    {
        // Grows from 1 and reaches the limit of 3 after about 1.33 seconds.
        var arrows = MathF.Min(1 + ArrowsGain * seconds, FastestArrows);
        arrowsAnimatorLeft.Speed = arrowsAnimatorRight.Speed = arrows;
        // Grows from 30 to 360, reached after 1.375 seconds.
        rotatingBeams.rotation = new(0, 0, CalmBeams * MathF.Min(1 + BeamsGain * seconds, FastestBeams));
    }

    void OnLimitBreakAnimFinished()
    {
        Sounds.limitLastHit?.Play();
        SetArrows("ArrowBlinkAll", 1.25f);
        Flash(1, FlashSeconds);
        // Starts from the speed that SpeedUp reached, so the beams slow down without a jump.
        Tween.Value(owner: this, rotatingBeams.rotation.Z, LastBeams, ButtonSeconds, speed => rotatingBeams.rotation = new(0, 0, speed)).RealTime();
        damageIncrease.Object.Active = false;
        // BreakLimit has already raised the weapon, so GetDamage(0) is the new damage, while
        // damageBefore still holds the one from SetupForItem.
        Tween.Value(owner: this, damageBefore, GetDamage(0), DamageSeconds, WriteDamage).RealTime();
        progressParent.PassCurrent(ProgressSeconds).With(Ease.OutQuad).RealTime();
        viewLimitBreaks.Interactable = closeButton.Interactable = true;
        limitBreakButton.Object.Active = requirementsParent.Object.Active = false;
        newStars.Count = weapon.GetLimitBreakCount();
        newStars.Rect.Parent!.Object.Active = true;
        continueButton.Object.Active = true;
        continueButton.Object.GrowIn(ButtonSeconds);
        var place = 0;
        // Arguments are evaluated from left to right, so the delay uses place before it is raised.
        // The first cell gets delay 0 and bonus 0, the second 0.1 seconds and bonus 1. The cells
        // have to be in the order of the weapon's bonuses.
        foreach (var element in bonuses.GetCells<LimitBreakBonusElement>()) element.AnimateLockedIn(BonusesApart * place, weapon.bonuses![place++]);

        var body = weaponParentForAnim.Object;
        // The last knock may still be running and would pull against the movement below.
        Tween.Kill(body);
        weaponParentForAnim.AnchoredPosition = default;
        Tween.Sequence(owner: body).Append(body.ScaleTo(1.25f, 0.15f).With(Ease.InCirc)).Join(body.TurnLocalTo(WeaponStand.Held, 0.1f))
            .Append(body.ScaleTo(1, 0.35f).With(Ease.OutCirc)).RealTime();
    }

    void Flash(float alpha, float seconds)
    {
        // Hits can come faster than the flash fades, so each new one replaces the last.
        Tween.Kill(flash);
        flash.Color = Color.White.WithAlpha(alpha);
        flash.FadeTo(0, seconds).RealTime();
    }

    void SetArrows(string state, float speed)
    {
        foreach (var arrows in (InterfaceAnimator[])[arrowsAnimatorLeft, arrowsAnimatorRight])
        {
            arrows.Speed = speed;
            arrows.Play(state);
        }
    }

    static Tween BlinkInTurn(SignMark[] marks)
    {
        // The row that holds the marks owns the blink. There has to be at least one mark.
        var blink = Tween.Sequence(owner: marks[0].Object.Parent);
        foreach (var mark in marks) blink.Append(mark.FadeTo(1, BlinkSeconds)).Append(mark.FadeTo(QuietArrow, BlinkSeconds));
        // Three marks take 0.32 seconds each, and the pause is as long as one mark, so a round
        // lasts 1.28 seconds at speed 1.
        return blink.Wait(2 * BlinkSeconds).Repeat().RealTime();
    }

    static Tween BlinkTogether(SignMark[] marks)
    {
        var blink = Tween.Sequence(owner: marks[0].Object.Parent);
        // The marks share the same two start times and so move as one: 0.16 seconds up and 0.32
        // down.
        foreach (var mark in marks) blink.Insert(0, mark.FadeTo(1, BlinkSeconds)).Insert(BlinkSeconds, mark.FadeTo(QuietArrow, 2 * BlinkSeconds));
        return blink.Repeat().RealTime();
    }
}
