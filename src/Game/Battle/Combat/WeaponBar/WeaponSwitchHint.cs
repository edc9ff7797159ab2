/*
 * Nudges the player with a pointing finger until a weapon is chosen on the bar or the finger has
 * been visible for six seconds. AddTo creates the finger and this component, which stays
 * subscribed to weapon events while it is enabled. Each weapon selection decides anew whether the
 * finger points at the second slot, while Frame fades it together with the bar and adds up the
 * visible time in shownFor.
 */
namespace Game;

/// <summary>Teaches the player to change weapons: in the first fights, a finger points at the second weapon's button.</summary>
public sealed class WeaponSwitchHint : Component
{
    const int SecondSlot = 1;
    const float FingerScale = 0.6f;
    const float ShownSeconds = 6;
    const int MostFights = 3;

    /// <summary>The hint's key in <see cref="PopupShowCounter"/>.</summary>
    const string Shown = "WeaponSwitchHint";

    public WeaponSelection bar = null!;
    public PointingGlove finger = null!;

    float shownFor;

    public static void AddTo(Rect screen, WeaponSelection bar)
    {
        // The count rises only once the finger is really visible, so a fight in which it stays
        // hidden uses up none of the three.
        if (PopupShowCounter.Count(Shown) >= MostFights) return;
        var finger = screen.Part(PointingGlove.Template);
        finger.Object.LocalScale = new(FingerScale);
        // The doors of the tower's lift close over the whole fight, also over the finger.
        finger.Get<OwnOrder>()!.Order = 0;
        finger.ComesFromAbove = true;
        var hint = bar.Object.Add<WeaponSwitchHint>();
        (hint.bar, hint.finger) = (bar, finger);
    }

    protected override void Enabled()
    {
        SceneReferences.Player!.OnWeaponSelected += Player_OnWeaponSelected;
        WeaponSelection.OnWeaponSelectionItemClicked += WeaponSelection_OnItemClicked;
    }

    protected override void Disabled()
    {
        if (SceneReferences.Player is { } player) player.OnWeaponSelected -= Player_OnWeaponSelected;
        // This event is static, so a handler left on it would still be called after the hint is
        // gone.
        WeaponSelection.OnWeaponSelectionItemClicked -= WeaponSelection_OnItemClicked;
    }

    protected override void Started()
    {
        // A weapon selected before the subscription raises no event here, so the current one is
        // judged once at the start.
        if (SceneReferences.Player!.GetSelectedWeaponInfo() is { } selected) Player_OnWeaponSelected(selected);
    }

    protected override void Frame()
    {
        var alpha = SceneReferences.Player is { alive: true } ? bar.canvasGroup.Alpha : 0;
        finger.Get<CanvasGroup>()!.Alpha = alpha;
        if (finger.Object.Active && alpha > 0)
        {
            // shownFor leaves 0 as soon as the first visible frame adds its time, so later frames
            // don't count the same fight again.
            if (shownFor == 0) PopupShowCounter.Increment(Shown);
            shownFor += Time.Delta;
        }
        if (shownFor >= ShownSeconds) finger.PointAt(null);
    }

    void Player_OnWeaponSelected(WeaponInfo weapon)
    {
        // The count is checked before the slot is read, because a bar with a single weapon has no
        // index 1.
        var isWanted = shownFor < ShownSeconds && TutorialFlow.IsMainComplete() && !TutorialFlow.GetData().selectedWeapon
            && bar.Items.Count > SecondSlot && !bar.Items[SecondSlot].IsEmptyItem() && bar.Items[SecondSlot].weaponInfo != weapon;
        finger.PointAt(isWanted ? bar.Items[SecondSlot].Rect : null);
    }

    void WeaponSelection_OnItemClicked(WeaponSelectionItem item)
    {
        TutorialFlow.OnWeaponSelected();
        finger.PointAt(null);
    }
}
