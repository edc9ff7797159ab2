namespace Game;

/// <summary>Teaches the player to change weapons: a finger points at the second weapon's button.</summary>
public sealed class WeaponSwitchHint : Component
{
    const int SecondSlot = 1;
    const float FingerScale = 0.6f;
    const float ShownSeconds = 6;

    public WeaponSelection bar = null!;
    public PointingGlove finger = null!;

    float shownFor;

    public static void AddTo(Rect screen, WeaponSelection bar)
    {
        var finger = screen.Part(PointingGlove.Template);
        finger.Object.LocalScale = new(FingerScale);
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
        WeaponSelection.OnWeaponSelectionItemClicked -= WeaponSelection_OnItemClicked;
    }

    protected override void Started()
    {
        if (SceneReferences.Player!.GetSelectedWeaponInfo() is { } selected) Player_OnWeaponSelected(selected);
    }

    protected override void Frame()
    {
        finger.Get<CanvasGroup>()!.Alpha = bar.canvasGroup.Alpha;
        if (finger.Object.Active && bar.canvasGroup.Alpha > 0) shownFor += Time.Delta;
        if (shownFor >= ShownSeconds) finger.PointAt(null);
    }

    void Player_OnWeaponSelected(WeaponInfo weapon)
    {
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
