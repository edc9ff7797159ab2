namespace Game;

/// <summary>Shows how many crumbs the player has. Crumbs are the shop's play money.</summary>
public sealed class PurseLine : Component
{
    const float IconShare = 1.3f, MostTextWidth = 1060;

    /// <summary>The line names the minutes until the next crumb, so it must change while the page is open.</summary>
    const int FramesBetweenUpdates = 600;

    Image money = null!;
    Label label = null!;

    public static PurseLine AddTo(Rect rect, TextLook look)
    {
        var row = rect.Row(gap: 16);
        var line = row.Object.Add<PurseLine>();
        (line.money, line.label) = (row.Icon(null, look.Size * IconShare), row.Label(look));
        return line;
    }

    public void Write()
    {
        var store = InAppStore.Provider;
        money.Object.Active = store.Money != null;
        money.Icon = store.Money;
        label.Text = store.Purse;
        label.AtMost(MostTextWidth);
    }

    protected override void Enabled()
    {
        Purchaser.OnPurchaseProcessingEnded += OnPurchaseEnded;
        Write();
    }

    protected override void Frame()
    {
        if (Time.FrameCount % FramesBetweenUpdates == 0) Write();
    }

    protected override void Disabled() => Purchaser.OnPurchaseProcessingEnded -= OnPurchaseEnded;

    void OnPurchaseEnded(bool success) => Write();
}
