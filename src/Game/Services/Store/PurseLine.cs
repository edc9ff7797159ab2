namespace Game;

/// <summary>Tells how much play money the player has.</summary>
public sealed class PurseLine : Component
{
    public static PurseLine AddTo(Rect rect, TextLook look) => rect.Label(look).Object.Add<PurseLine>();

    public void Write() => Get<Label>()!.Text = InAppStore.Provider.Purse;

    protected override void Enabled()
    {
        Purchaser.OnPurchaseProcessingEnded += OnPurchaseEnded;
        Write();
    }

    protected override void Disabled() => Purchaser.OnPurchaseProcessingEnded -= OnPurchaseEnded;

    void OnPurchaseEnded(bool success) => Write();
}
