namespace Game;

/// <summary>The page with calls for help. It shows four cards with one call each, and the time until new calls come.</summary>
[KnownIn(SceneKind.Menu, Order = 4)]
public sealed partial class MenuViewOperations : MenuView
{
    /// <summary>The countdown runs this much longer than necessary. So the new calls are surely available when it ends.</summary>
    const int SpareSeconds = 3;

    const float FirstComes = 0.15f, Apart = 0.15f;

    /// <summary>The menu opens without the cards. They are built this many seconds later, or as soon as the player enters the page.</summary>
    const float CardDelay = 0.5f;

    public readonly List<OperationCell> operationCells = [];

    CallDesk? desk;

    public override MenuTile.MenuTileType Tile => MenuTile.MenuTileType.OPERATIONS;

    public override string TilePicture => "Calls";

    public override string TileName => "calls";

    public override NotificationBubble.BubbleType[] TileMarks => [NotificationBubble.BubbleType.OPERATIONS];

    public override (float Feet, float Height) Agent => (0.49f, 0.36f);

    static UIDirector Director => SceneReferences.UIDirector!;

    public override void Setup()
    {
        base.Setup();
        After(CardDelay, ShowCalls);
    }

    public override void OnEntered()
    {
        Corvane.trackScreen("operations");
        desk = SceneReferences.RoofStage?.Show(CallDesk.Template);
        if (desk != null) desk.rang = Desk_Rang;
        Refresh();
    }

    public override void OnExited()
    {
        desk = null;
        SceneReferences.RoofStage?.Clear();
        SceneReferences.MenuSounds.UnmuffleMusic();
        textTimerOperations.StopClock();
        expeditionButton.timerEnd.StopClock();
    }

    protected override void FocusChanged(bool focused)
    {
        if (focused) CheckCalls();
    }

    /// <summary>
    /// Updates the page. If the time of the calls is over, new calls replace them. Does nothing while the page is hidden or a call's popup is open.
    /// </summary>
    public void CheckCalls()
    {
        if (IsCurrent && !Director.IsPopupInQueue<PopupOperationSelected>()) Refresh();
    }

    void Refresh()
    {
        OperationController.CheckGenerateNewOperations();
        var areNew = OperationController.HasNewOperations();
        ShowCalls();
        if (ExpeditionController.HasNewExpedition()) ExpeditionController.SetExpeditionSeen();
        if (areNew)
        {
            for (var i = 0; i < operationCells.Count; i++) operationCells[i].AnimateIn(FirstComes + Apart * i);
            SceneReferences.MenuSounds.MuffleMusic();
            OperationController.SetNewOperationsSeen();
        }
        UpdateDot();
        desk?.Setup(operationCells.Where(static cell => cell.IsOpen).Select(static cell => cell.exData.difficulty));
        textTimerOperations.Show(OperationController.GetSecondsTillNextReset() + SpareSeconds);
    }

    void ShowCalls()
    {
        expeditionButton.Object.Active = ExpeditionController.IsAvailable();
        if (expeditionButton.Object.Active) expeditionButton.Setup();
        FitCards();
        var calls = OperationController.GetAvailableOperations()
            .OrderBy(static call => call.completed).ThenBy(static call => call.difficulty).ThenBy(static call => call.GetHighestRewardRarity())
            .ToList();
        var next = calls.FindIndex(static call => !call.completed && OperationController.IsOperationDifficultyUnlocked(call.difficulty));
        while (operationCells.Count < calls.Count)
        {
            var cell = OperationCell.Template.Create(operationParent.Object);
            cell.OnClicked += OnOperationCellClicked;
            operationCells.Add(cell);
        }
        for (var i = 0; i < calls.Count; i++)
        {
            operationCells[i].Setup(calls[i], isNext: i == next);
            if (OperationController.HasNewOperations()) operationCells[i].Hide();
        }
        blockTitle.Text = LocalizedUIText.GetString(next < 0 ? "all_helped" : "ring_ring");
        clockBlock.Object.Active = calls.Count > 0 && ServerClock.IsSynchronised;
        labelEndsInOperations.Object.Active = next < 0;
    }

    void Desk_Rang(OperationDifficulty difficulty)
    {
        if (operationCells.FirstOrDefault() is { IsOpen: true } next && next.exData.difficulty == difficulty) next.Hop();
    }

    public void OnOperationCellClicked(OperationCell cell)
    {
        Director.GetPopup<PopupOperationSelected>()?.Open(cell, this);
        SceneReferences.Sounds.menuOpsPopup?.Play();
    }

    public static void OnPopoverClickedStart(OperationCell cell)
    {
        NewGamePreparation.PrepareNewGame(PlayType.OPERATION);
        OperationController.SelectOperation(cell.exData.id!);
        OperationController.SaveData();
        SceneReferences.MenuSounds.UnmuffleMusic();
        SceneLoader.LoadGameScene();
    }
}
