namespace Game;

// What all end screens of a loss have in common.
public abstract partial class EndScreen
{
    const float PillHeight = 90;

    /// <summary>In a narrower window, the text about the loss has two lines.</summary>
    const float LeastForOneLine = 2000;

    Rect defeatPill = null!;

    public Label kindWord = null!;
    public Label kindRest = null!;

    protected void AddLoss(Rect root)
    {
        background = root.Dim(0.05f);
        background.Get<Image>()!.Foot = Theme.DimFoot.WithAlpha(0.75f);
        var title = root.Column(gap: 0).Fit(HeaderCurrency.LeastWidthForRow,
            wide: static rect => rect.Pin(Align.Top, 0, 284).Wide(Theme.WindowMargin),
            narrow: static rect => rect.Pin(Align.Top, 0, 316).Wide(Theme.WindowMargin));
        rectTitle = title.Object.Add<CanvasGroup>();
        // The line stays if the pill is hidden, because in a narrow window the money stands beside it.
        var word = title.Child().Sized(0, PillHeight).Pill(TextLook.Small with { Size = 58 }, ButtonLook.Close);
        word.Text = LocalizedUIText.GetString("defeat_title");
        defeatPill = word.Rect.Parent!.Pin(Align.Center);
        kindWord = title.Label(TextLook.ScreenTitle with { Size = 180, LeastSize = 50 });
        kindRest = title.Label(TextLook.Small with { Size = 62, Outline = 0.15f });
        kindRest.Rect.Fit(LeastForOneLine,
            wide: static rect => rect.Get<Label>()!.Wraps = false, narrow: static rect => rect.Get<Label>()!.Wraps = true);
    }

    protected void ShowLoss()
    {
        EndPicture.ShowDefeat();
        var director = owner.director;
        director.ExitAllHeaders(withAnimation: true);
        director.EnterHeader<HeaderLevel>(UIDirector.HeaderSide.CENTER, popover: true, withAnimation: true);
        ShowTitle();
        var hasLeft = SceneReferences.Player is { alive: true };
        defeatPill.Object.Active = !hasLeft;
        SayKindly(hasLeft ? LocalizedUIText.GetString("left_a_level") : Comment("defeat"));
    }

    /// <summary>
    /// Shows a text about the loss, with its first sentence in large letters.
    /// If a named enemy killed the agent, "Kind regards" and the enemy's name follow.
    /// </summary>
    public void SayKindly(string said)
    {
        var end = said.IndexOfAny(['.', '?']) + 1;
        (kindWord.Text, kindRest.Text) = (said[..end], $"{said[end..]} {SceneReferences.Player?.GetRegards()}".Trim());
    }
}
