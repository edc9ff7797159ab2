namespace Game;

/// <summary>A small overlay that stays in front of the other screens.</summary>
public abstract class UIPopover : UIScreen
{
    private protected override void PrepareSetup() => director.OnEnterNonPopover += KeepInFront;

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        Object.MoveToFront();
    }

    public void KeepInFront()
    {
        if (IsInteractable) Object.MoveToFront();
    }
}
