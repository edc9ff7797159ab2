namespace Game;

/// <summary>
/// The screen of the tower. After a victory the player fetches the floor's rewards here and rides up to the next floor.
/// <see cref="TowerHouse"/> draws the tower. This panel adds the texts and the start button, and scrolls them with the tower.
/// </summary>
[KnownIn(SceneKind.Menu, Order = 1)]
public sealed partial class ExpeditionPanel : DoorPanel
{
    /// <summary>How far the player can scroll below the street, in metres.</summary>
    const float BelowStreet = 2.27f;

    // How far the player can scroll above the roof, in metres. This depends on where the agent stands.
    const float SkyWithAgentOnFloor = 2.13f;
    const float SkyWithAgentOnRoof = 8.33f;

    const float MiddleAboveFeet = 3.03f;

    const float FirstLook = 0.5f, WayDown = 2.5f, CardGrows = 0.6f, CardSwell = 3.5f, CardFades = 0.5f, ButtonSeconds = 0.25f, Leaves = 0.375f;

    const float CloudDensity = 0.9f;

    // A floor's texts are visible while the distance from the top of the screen to the floor's upper edge is between these limits.
    const float WordsBegin = 310, WordsEnd = 2030;
    const float WordsFadeLength = 110;

    readonly List<ExpeditionLevelCell> cells = [];

    Data data = null!;
    TowerHouse? house;

    bool followsAgent;

    protected override SoundEffect? OpenSound => Sounds.openExpeditions;

    /// <summary>
    /// Index of the floor on which the agent stands. This is the lowest floor with rewards to fetch, or else the next floor to play.
    /// When the agent stands on the roof, the index is the number of floors.
    /// </summary>
    int AgentFloor => Math.Min(data.lastLevel, ExpeditionController.GetCurrentLevel());

    protected override void OnSetup()
    {
        labelNextAttempt.OnTimeUp += RefreshHeader;
        labelEventEnd.OnTimeUp += CloseTower;
    }

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        Sounds.MuffleMusicDeep();
        Corvane.trackScreen("expeditions");
        ExpeditionController.OnEnterExpeditionPanel();
        ExpeditionController.SetExpeditionSeen();
        Refresh();
    }

    protected override void OnClosed()
    {
        // The player may leave while the panel still looks down the tower.
        Tween.Complete(cellsParent, clouds);
        house?.Close();
        house = null;
    }

    protected override void FocusChanged(bool focused)
    {
        if (!focused || house == null) return;
        if (ExpeditionController.GetSecondsLeft() > 0) RefreshHeader();
        else CloseTower();
    }

    void SavePanelData() => GameStorage.Save(data);

    void Refresh()
    {
        if (!IsVisible) return;
        ExpeditionController.RefreshExpedition();
        data = Data.OfThisTower();
        ShowTitle(true);
        popupCompleted.Object.Active = inputBlocker.Object.Active = followsAgent = false;
        exitButton.Object.LocalScale = new(1);
        BuildTower();
        RefreshHeader();
        if (!data.introAnimationPlayed) LookDown();
        else
        {
            ShowFloor(AgentFloor);
            if (ExpeditionController.HasUnclaimedFloors()) ClaimFloors(house!).Forget();
            else if (ExpeditionController.IsCompleted()) AfterReal(Leaves, OnExitButton);
        }
    }

    /// <summary>The next tower comes when the player has fetched all rewards of this one.</summary>
    void CloseTower()
    {
        if (!ExpeditionController.HasUnclaimedFloors()) Refresh();
    }

    void ShowTitle(bool isShown) => labelWorld.Object.Active = labelEventEnd.Object.Active = isShown;

    void RefreshHeader()
    {
        var (left, most) = (ExpeditionController.GetAttemptsLeft(), ExpeditionController.GetMaxAttempts());
        var isFull = left >= most;
        var isCompleted = ExpeditionController.IsCompleted();
        keycardBlock.Object.Active = !isCompleted;
        layoutTries.Show();
        labelFullAttempts.Object.Active = isFull;
        nextAttempt.Object.Active = !isFull;
        if (!isFull) labelNextAttempt.Show(ExpeditionController.GetSecondsToNextAttempt());
        var seconds = ExpeditionController.GetSecondsLeft();
        labelEventEnd.Object.Active = seconds > 0 && !isCompleted;
        if (seconds > 0) labelEventEnd.Show(seconds);
        startButton.SetLook(ExpeditionController.CanStartLevel() ? ButtonLook.Go : ButtonLook.Off);
    }

    // ---- The tower

    void BuildTower()
    {
        var tower = ExpeditionController.GetCurrentExpeditionData()!;
        var states = tower.levels.Select((_, floor) => DetermineState(floor)).ToArray();
        house?.Close();
        house = TowerHouse.Open(states, ExpeditionController.GetCurrentWorld(), AgentFloor, tower.rewardIcon);
        while (cells.Count < states.Length) cells.Add(ExpeditionLevelCell.Template.Create(cellsParent.Object));
        for (var i = 0; i < cells.Count; i++) cells[i].Object.Active = i < states.Length;
        SetupCells();
        startButton.Object.MoveToFront();
    }

    ExpeditionLevelState DetermineState(int floor)
    {
        if (floor < AgentFloor) return ExpeditionLevelState.COMPLETED;
        if (floor == AgentFloor) return floor < ExpeditionController.GetCurrentLevel() ? ExpeditionLevelState.CLAIMING : ExpeditionLevelState.CURRENT;
        return ExpeditionController.GetLevelDataForLevel(floor).boss ? ExpeditionLevelState.BOSS : ExpeditionLevelState.LOCKED;
    }

    void SetupCells()
    {
        for (var i = 0; i < cells.Count; i++)
            if (cells[i].Object.Active) cells[i].Setup(i, DetermineState(i), i == data.lastLevel ? data.claimedRewards : 0);
        startButton.Object.Active = AgentFloor == ExpeditionController.GetCurrentLevel() && !ExpeditionController.IsCompleted();
    }

    protected override void LateFrame() => Place();

    float Sky => float.Lerp(SkyWithAgentOnFloor, SkyWithAgentOnRoof, house!.RoofShare);

    void Place()
    {
        if (house == null) return;
        cellsParent.Size = new(Screen.Width, (house.Top + BelowStreet + Sky) * TowerHouse.Metre);
        if (followsAgent) LookAt(house.AgentFoot);
        var middle = cellsParent.FromScreen(Screen.Size / 2).Y / TowerHouse.Metre - BelowStreet;
        for (var i = 0; i < cells.Count; i++)
        {
            if (!cells[i].Object.Active) continue;
            var (foot, height) = (house.GetFoot(i), house.GetHeight(i));
            cells[i].Rect.AnchoredPosition = new(0, (foot + BelowStreet) * TowerHouse.Metre);
            cells[i].Rect.Height = height * TowerHouse.Metre;
            var fromTop = Screen.Height / 2 - (foot + height - middle) * TowerHouse.Metre;
            cells[i].group.Alpha = Math.Clamp(MathF.Min(fromTop - WordsBegin, WordsEnd - fromTop) / WordsFadeLength, 0, 1);
        }
        startButton.Rect.AnchoredPosition = new(-GoSide, (house.AgentFoot + BelowStreet) * TowerHouse.Metre + GoAbove);
        house.Look(middle);
    }

    float GetScroll(float foot)
    {
        var half = scroll.Rect.Height / 2;
        var middle = Math.Clamp(foot + MiddleAboveFeet, MiddleAboveFeet, Math.Max(house!.Top + Sky - half / TowerHouse.Metre, MiddleAboveFeet));
        return half - (middle + BelowStreet) * TowerHouse.Metre;
    }

    void LookAt(float foot) => cellsParent.AnchoredPosition = new(0, GetScroll(foot));

    void ShowFloor(int floor)
    {
        scroll.StopMovement();
        LookAt(house!.GetFoot(floor));
        Place();
    }

    /// <summary>In a window whose size has changed, the agent's floor would lie behind the lower part of the screen.</summary>
    void ShowAgentAgain()
    {
        if (house != null && !inputBlocker.Object.Active) ShowFloor(AgentFloor);
    }

    /// <summary>Shows a new tower from its roof down to the agent's floor.</summary>
    void LookDown()
    {
        data.introAnimationPlayed = true;
        SavePanelData();
        scroll.IsEnabled = startButton.Object.Active = false;
        // Escape leads out meanwhile, but an impatient Enter does not: it presses no button of scale 0.
        exitButton.Object.LocalScale = default;
        ShowFloor(cells.Count(static cell => cell.Object.Active));
        // Without the clouds, the floors would rush past so fast that the picture flickers.
        clouds.FadeTo(CloudDensity, WayDown / 2).After(FirstLook).With(Ease.OutSine).BackAndForth(2).RealTime();
        cellsParent.AnchorYTo(GetScroll(house!.GetFoot(AgentFloor)), WayDown).After(FirstLook).With(Ease.InOutQuint).RealTime().Then(() =>
        {
            scroll.IsEnabled = startButton.Object.Active = true;
            if (ExpeditionController.HasUnclaimedFloors()) ClaimFloors(house!).Forget();
            else foreach (var button in (Button[])[startButton, exitButton]) button.Object.GrowIn(ButtonSeconds);
        });
    }

    // ---- Buttons

    public void OnStartButton()
    {
        if (!ExpeditionController.CanStartLevel())
        {
            keycardBlock.PunchScale(0.08f, 0.45f, swingsPerSecond: 4).RealTime();
            var seconds = ExpeditionController.GetSecondsToNextAttempt();
            FloatingErrorText.Show(startButton,
                $"{LocalizedUIText.GetString("free_keycard_in")} {TimeSpan.FromSeconds(Math.Max(seconds, 0)):h\\:mm\\:ss}");
            return;
        }
        inputBlocker.Object.Active = true;
        Sounds.startExpedition?.Play();
        house!.StepIntoLift();
        var spent = layoutTries.triesRemaining.GetElementByIterator(ExpeditionController.GetAttemptsLeft() - 1);
        spent.ScaleTo(CardSwell, CardGrows).RealTime();
        spent.Children[0].Get<Image>()!.FadeTo(0, CardFades).After(CardGrows - CardFades).RealTime();
        AfterReal(CardGrows, () => LiftDoors.Shut(this, ExpeditionController.LevelStart));
    }

    public override void OnExitButton()
    {
        if (inputBlocker.Object.Active) return;
        base.OnExitButton();
        // The player returns to the page that has the tower's button.
        director.GetPanel<MenuViewer>()!.EnterView<MenuViewOperations>(animated: false);
    }

    public void OnCompletePopupOkButton() => OnExitButton();
}
