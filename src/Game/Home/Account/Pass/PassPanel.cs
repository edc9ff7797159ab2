namespace Game;

/// <summary>The season pass: free rewards on the left, elite rewards on the right, and the levels between them.</summary>
[KnownIn(SceneKind.Menu, Order = 1)]
public sealed partial class PassPanel : DoorPanel
{
    const float GlideAfter = 0.1f, GlideSeconds = 0.35f, LevelsApart = 0.15f, PulseSeconds = 0.35f, Pulse = 0.1f, LocksApart = 0.05f;

    const int Sparks = 26;
    const float SparksThrown = 1500;

    static readonly PerProcess<Seen> seen = new();

    sealed class Seen
    {
        /// <summary>Whether the levels with unclaimed rewards have lit up since the game started. They light up only once.</summary>
        public bool unclaimedAnimationShown;
    }

    protected override SoundEffect? OpenSound => Sounds.elitePassOpen;

    protected override SoundEffect? CloseSound => Sounds.elitePassClose;

    public IEnumerable<PassRewardCell> Cells => listFree.cells.Concat(listPaid.cells);

    protected override void Created()
    {
        PassController.OnPassChanged += Refresh;
        seasonCard.OnSeasonOver += BeginSeason;
        seasonCard.timer.OnTimeUp += CloseQuestions;
    }

    protected override void Destroyed() => PassController.OnPassChanged -= Refresh;

    /// <summary>Builds the cells before the panel opens.</summary>
    public void Prepare()
    {
        if (!IsVisible) SetupLists();
    }

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        Sounds.MuffleMusicDeep();
        Corvane.trackScreen("battle passes");
        SceneReferences.PortraitView?.Show(SeasonLuggage.Feet, SeasonLuggage.Height);
        SceneReferences.RoofStage?.Show(SeasonLuggage.Template);
        SetupAll();
        scroll.VerticalPosition = 1;
        AfterReal(GlideAfter, AutoScroll);
        PassController.OnPassSeen();
    }

    protected override void FocusChanged(bool focused)
    {
        if (focused) Refresh();
    }

    /// <summary>Closes popups that ask about a reward or a level of the season that has ended.</summary>
    void CloseQuestions()
    {
        foreach (var question in director.VisibleScreens.Where(static screen => screen is ChoicePopup or PassSkipConfirmPopup).ToArray())
            question.Hide(withAnimation: true);
    }

    // ---- Contents

    void Refresh()
    {
        if (Object.ActiveInTree) SetupAll();
    }

    /// <summary>Shows the new season, and leads the player to its first reward.</summary>
    void BeginSeason()
    {
        Refresh();
        AutoScroll();
    }

    public void SetupAll()
    {
        seasonCard.Setup();
        SetupProgress();
        SetupLists();
    }

    void SetupProgress()
    {
        var (xp, goal, isOver) = (PassController.GetCurrentXP(), PassController.GetGoalExperience(), PassController.IsMaxLevel());
        labelLevel.Text = $"{PassController.GetLevel() + 1}";
        labelFill.Text = $"{xp}/{goal}";
        fillLevel.FillAmount = xp / (float)goal;
        (progressBlock.Object.Active, completedBlock.Object.Active) = (!isOver, isOver);
    }

    public void SetupLists()
    {
        var season = PassController.GetActivePass();
        content.Sized(0, (PassController.GetMaxLevel() + 1) * PassRewardList.RowHeight);
        listFree.Setup(season.freeRewards);
        listPaid.Setup(season.paidRewards);
        listLevels.Setup();
        buyButton.Object.Active = !PassController.IsPassPurchased();
        var next = FindNextReward();
        foreach (var cell in Cells) cell.goKey.IsEnabled = cell == next && cell.IsClaimable;
        buyKey.IsEnabled = next is not { IsClaimable: true };
        completedBlock.Text = LocalizedUIText.GetString(
            next is { IsClaimable: true } ? "season_waits" : PassController.IsPassPurchased() ? "season_done" : "season_half_done");
        completedBlock.AtMost(MostTextWidth);
    }

    /// <summary>The first reward that the player can take now. If there is none, the free reward of the current level.</summary>
    PassRewardCell? FindNextReward()
    {
        var (free, paid) = (listFree.GetFirstUnclaimedCell(), listPaid.GetFirstUnclaimedCell());
        if (free == null || paid == null || !PassController.IsPassPurchased()) return free ?? paid;
        return paid.IsClaimable && (!free.IsClaimable || paid.Index < free.Index) ? paid : free;
    }

    // ---- Moves

    void AutoScroll()
    {
        if (FindNextReward() is { } next) ScrollTo(next);
        if (seen.Value.unclaimedAnimationShown) return;
        seen.Value.unclaimedAnimationShown = true;
        var delay = 0f;
        foreach (var level in listFree.GetAllUnclaimedCellIndices().Union(listPaid.GetAllUnclaimedCellIndices()))
        {
            AfterReal(delay, () => PlayUnclaimedLevelAnimationForLevel(level));
            delay += LevelsApart;
        }
    }

    /// <summary>Scrolls to the cell, and leaves one row visible above it.</summary>
    void ScrollTo(PassRewardCell cell)
    {
        scroll.StopMovement();
        Tween.Kill(scroll.Content);
        var end = Math.Clamp((cell.Index - 1) * PassRewardList.RowHeight, 0, MathF.Max(scroll.Content.Height - scroll.View.Height, 0));
        scroll.Content.AnchorYTo(end, GlideSeconds).With(Ease.OutQuad).RealTime();
    }

    public void OnRewardClaimed(PassRewardCell cell)
    {
        SpawnClaimParticles(cell);
        SetupLists();
        var isOneInSight = Cells.Any(one => one.IsClaimable && one.IsInSight(scroll.View, whole: true));
        if (!isOneInSight && FindNextReward() is { IsClaimable: true } next) ScrollTo(next);
    }

    public void PlayUnclaimedLevelAnimationForLevel(int level)
    {
        listLevels.Flash(level);
        Sounds.xpCount?.Play();
    }

    void SpawnClaimParticles(PassRewardCell cell)
    {
        claimed.Object.Position = cell.Rect.Center;
        claimed.Play(cell.IsPaid ? Theme.UpgradeTop : Theme.ExperienceTop, Sparks, SparksThrown);
        Sounds.elitePassClaimedParticleSfx?.Play();
    }

    public void DropLocks()
    {
        var delay = 0f;
        foreach (var cell in listPaid.cells.Where(cell => cell.IsInSight(scroll.View)))
        {
            cell.DropLock(delay);
            delay += LocksApart;
        }
    }

    // ---- Buttons

    /// <summary>Called when the player taps an elite reward, but has no elite pass.</summary>
    /// <param name="openPopup">true offers the pass in a popup, false only lets the buy button pulse</param>
    public void OnPaidClicked(bool openPopup)
    {
        if (openPopup)
        {
            PassPopup.Open();
            return;
        }
        Tween.Kill(buyButton.Object);
        buyButton.Object.LocalScale = new(1);
        buyButton.Rect.PunchScale(Pulse, PulseSeconds, 4).RealTime();
    }

    public void OnBuyButton() => PassPopup.Open();
}
