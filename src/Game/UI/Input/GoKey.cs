namespace Game;

/// <summary>
/// Enter or the space bar press the button beside it, as long as a pointer could press it too, and the arrow keys have chosen no other.
/// </summary>
public sealed class GoKey : Component
{
    Button button = null!;

    protected override void Created() => button = Get<Button>()!;

    protected override void Frame()
    {
        if ((Input.WentDown(Key.Enter) || Input.WentDown(Key.Space)) && button.IsUsable && IsOnTop()
            && GetInParents<KeyFocus>()?.Chosen == null) button.Click();
    }

    bool IsOnTop()
    {
        var middle = this.Rect.ToScreen((this.Rect.Min + this.Rect.Max) / 2);
        return InterfaceEvents.FindHandler<IPointerClick>(InterfaceEvents.ElementAt(middle)) == Object;
    }
}
