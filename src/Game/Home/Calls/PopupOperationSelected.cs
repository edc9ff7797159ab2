/*
 * Fills the popup for one call and handles its buttons. Open has to come first: it keeps the cell
 * and the view, Init copies the operation's data into the parts made by the template, and then the
 * popup is handed to the director. Both button handlers rely on what Open stored: closing asks the
 * view to check its calls, and playing starts the operation of the cell.
 */
namespace Game;

/// <summary>Describes a call before it is answered: its chest, the prizes on its wheel, and the experience that it brings.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class PopupOperationSelected : DialogPopup
{
    /// <summary>
    /// Quote picks from the texts caller_0 to caller_5, so this must match the number of those
    /// texts.
    /// </summary>
    const int CallerTexts = 6;

    public OperationCell exCell { get; private set; } = null!;

    MenuViewOperations owner = null!;

    public void Open(OperationCell cell, MenuViewOperations view)
    {
        (exCell, owner) = (cell, view);
        Init();
        director.PrependPopup<PopupOperationSelected>();
    }

    void Init()
    {
        var operation = exCell.exData;
        var difficulty = operation.difficulty;
        var look = OpeartionElementReference.GetFace(difficulty);
        gambleList.Setup(operation.allGambleRewards);
        chestIcon.Icon = OpeartionElementReference.GetChestIcon(difficulty);
        chestTitle.Text = LocalizedUIText.GetString("tier_n_operation_chest", OpeartionElementReference.GetBells(difficulty));
        // With two bells, those at indexes 0 and 1 are shown and the rest are hidden.
        for (var i = 0; i < bells.Count; i++) bells[i].Active = i < OpeartionElementReference.GetBells(difficulty);
        backgroundImg.Color = look.Top;
        backgroundImg.Foot = look.Foot;
        backgroundImg.Edge = look.Edge;
        operationTitle.Text = operation.title ?? "";
        caller.Text = Quote(operationTitle.Text);
        operationPower.Text = GameUtils.FormatShortNumber(operation.GetRecommendedCP());
        // An operation without a list of stages counts as having 0 stages here.
        var xp = Account.GetXpForLevel(operation.enemyLevel, PlayType.OPERATION, difficulty, operation.stages?.Length ?? 0);
        operationXpGain.Text = $"+{GameUtils.FormatGroupedNumber(xp)}";
        xpPassBlock.Object.Active = PassController.CanEarnStars();
        operationPassXpGain.Text = $"+{PassController.GetXpGainForPlayType(PlayType.OPERATION)}";
        foreach (var text in (Label[])[operationTitle, operationPower, operationXpGain, operationPassXpGain]) text.Outline = look.Line;
    }

    /// <summary>
    /// Picks a text by the sum of the title's character codes, so a title gets the same text each
    /// time: "AB" gives 65 + 66 = 131, and 131 % 6 = 5, so caller_5. The text receives the title's
    /// last word in lower case. Without a space LastIndexOf gives -1, so the word starts at 0 and
    /// is the whole title. An empty title gives an empty word and caller_0.
    /// </summary>
    static string Quote(string title)
    {
        var thing = title[(title.LastIndexOf(' ') + 1)..].ToLowerInvariant();
        return LocalizedUIText.GetString($"caller_{title.Sum(static letter => letter) % CallerTexts}", thing);
    }

    public override void ShowAnimation(bool withAnimation)
    {
        SceneReferences.MenuSounds.MuffleMusic();
        SceneReferences.MenuSounds.operationRewardLayoutAppear?.Play();
        base.ShowAnimation(withAnimation);
    }

    /// <summary>
    /// Ends the muffling that ShowAnimation began; without this the menu's music would stay
    /// muffled.
    /// </summary>
    public override void HideAnimation(bool withAnimation)
    {
        base.HideAnimation(withAnimation);
        SceneReferences.MenuSounds.UnmuffleMusic();
    }

    public void OnCloseButton()
    {
        SceneReferences.MenuSounds.backButton?.Play();
        Hide(withAnimation: true);
        owner.CheckCalls();
    }

    public void OnPlayButton() => MenuViewOperations.OnPopoverClickedStart(exCell);
}
