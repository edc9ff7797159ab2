/*
 * Fills a call's card, reports clicks on it and animates it. Setup stores the call and puts the
 * card in one of three states: helped, locked or open. OnClick and IsOpen read that state, so
 * Setup has to come first. Hide and AnimateIn let new calls appear after a delay, and Hop makes a
 * visible card jump.
 */
using OperationData = Game.OperationController.OperationData;

namespace Game;

/// <summary>A card that shows one call for help.</summary>
public sealed partial class OperationCell : Component
{
    const float FirstScale = 0.5f, LargeScale = 1.1f, GrowSeconds = 0.225f, FadeSeconds = 0.1125f, SettleSeconds = 0.3f;
    const float HopScale = 0.05f, HopSeconds = 0.5f;

    /// <summary>The call for help that the card shows.</summary>
    public OperationData exData { get; private set; }

    public bool isUnlocked { get; private set; }

    public bool IsOpen => isUnlocked && !exData.completed;

    public event Action<OperationCell>? OnClicked;

    /// <summary>
    /// May run again on the same card with another call, as it switches each of the three views on
    /// or off.
    /// </summary>
    public void Setup(OperationData operation, bool isNext)
    {
        exData = operation;
        isUnlocked = OperationController.IsOperationDifficultyUnlocked(operation.difficulty);
        var difficulty = operation.difficulty;
        var look = OpeartionElementReference.GetFace(difficulty);
        (face.IsEnabled, face.Look) = (!operation.completed, isUnlocked ? look : ButtonLook.Off);
        button.Interactable = !operation.completed;
        ground.Object.Active = IsOpen;
        (ground.HasRays, ground.IsNext) = (difficulty >= OperationDifficulty.HARD, isNext);
        goKey.IsEnabled = isNext;

        viewRegular.Object.Active = IsOpen;
        // Completion comes first: a completed call shows as helped even if its difficulty is
        // locked.
        viewLocked.Object.Active = !isUnlocked && !operation.completed;
        completedBlock.Object.Active = operation.completed;
        title.Text = operation.title ?? "";
        title.Outline = operation.completed ? helpedLine : isUnlocked ? look.Line : ButtonLook.Off.Line;
        unlockLevel.Text = $"{Account.GetOperationDifficultyUnlockLevel(difficulty)}";
        if (operation.completed)
            rewardList.ShowCells([.. operation.receivedRewards.ToLoot().loot.Take(MostRewards)], LootElementUICell.Template, static (cell, reward) =>
            {
                cell.Fill(reward);
                cell.HideNew();
                cell.button.Interactable = false;
            });
        // What follows fills only the view for open calls, which may keep old values while it is
        // hidden.
        if (!IsOpen) return;
        chestIcon.Icon = OpeartionElementReference.GetChestIcon(difficulty);
        for (var i = 0; i < bells.Count; i++) bells[i].Active = i < OpeartionElementReference.GetBells(difficulty);
        enemyLevel.Text = GameUtils.FormatShortNumber(operation.GetRecommendedCP());
        // A call whose stages are null counts as having 0 stages.
        var xp = Account.GetXpForLevel(operation.enemyLevel, PlayType.OPERATION, difficulty, operation.stages?.Length ?? 0);
        labelXp.Text = $"+{GameUtils.FormatGroupedNumber(xp)}";
        passXpBlock.Object.Active = PassController.CanEarnStars();
        labelPassXp.Text = $"+{PassController.GetXpGainForPlayType(PlayType.OPERATION)}";
        gambleCell.Setup(operation.GetHighestRewardRarity());
        foreach (var number in (Label[])[enemyLevel, labelXp, labelPassXp]) number.Outline = look.Line;
    }

    /// <summary>
    /// An open card raises OnClicked, and a locked one tells which level it needs. An unlocked call
    /// that is already helped does nothing.
    /// </summary>
    public void OnClick()
    {
        if (IsOpen) OnClicked?.Invoke(this);
        else if (!isUnlocked)
            FloatingErrorText.Show(this, LocalizedUIText.GetString("reach_level_n", Account.GetOperationDifficultyUnlockLevel(exData.difficulty)));
    }

    // ---- Animations

    public void Hide()
    {
        // Ends running tweens first, or an entrance under way could make the card visible again.
        Tween.Kill(Object, group);
        (Object.LocalScale, group.Alpha) = (default, 0);
    }

    public void AnimateIn(float delay)
    {
        // Keeps the card out of sight during the delay.
        Hide();
        Tween.Delay(Object, delay, () =>
        {
            SceneReferences.MenuSounds.callRings?.Play();
            Object.LocalScale = new(FirstScale);
            group.FadeTo(1, FadeSeconds).With(Ease.InQuad).RealTime();
            // Grows from 0.5 to 1.1 in 0.225 seconds, then settles to 1 in 0.3, so the entrance
            // takes 0.525 seconds after the delay. The fade is over halfway through the growth.
            Tween.Sequence(owner: Object).Append(Object.ScaleTo(LargeScale, GrowSeconds).With(Ease.InQuad))
                .Append(Object.ScaleTo(1, SettleSeconds).With(Ease.OutBack.Overshoot(2.5f))).RealTime();
        }).RealTime();
    }

    public void Hop()
    {
        // Only a card at its full size hops. On a hidden or growing card, the punch would clash
        // with the entrance's own scaling.
        if (Object.LocalScale == Vector3.One) Object.PunchScale(new(HopScale), HopSeconds, swingsPerSecond: 5).RealTime();
    }
}
