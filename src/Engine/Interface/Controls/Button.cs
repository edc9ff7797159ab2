namespace Engine;

/// <summary>A control that the player clicks. A click calls all methods that were added to the button.</summary>
public sealed class Button : Selectable, IPointerClick
{
    readonly List<Call> calls = [];

    readonly record struct Call(Action Run, Delegate Operation);

    public event Action Clicked
    {
        add => calls.Add(new(value, value));
        remove
        {
            var index = calls.FindLastIndex(call => call.Operation.Equals(value));
            if (index >= 0) calls.RemoveAt(index);
        }
    }

    /// <summary>The names of the methods that a click calls, such as "ExitPopup.OnNoButton". Robot scripts find buttons by these names.</summary>
    public IEnumerable<string> Operations
    {
        get
        {
            foreach (var (_, operation) in calls)
            {
                var type = operation.Target?.GetType() ?? operation.Method.DeclaringType;
                for (; type != null && type != typeof(object); type = type.BaseType) yield return $"{type.Name}.{operation.Method.Name}";
            }
        }
    }

    public bool HasCalls => calls.Count > 0;

    public Button Calls(Action operation)
    {
        calls.Add(new(operation, operation));
        return this;
    }

    public Button Calls<T>(Action<T> operation, T constant)
    {
        calls.Add(new(() => operation(constant), operation));
        return this;
    }

    public void ForgetCalls() => calls.Clear();

    /// <summary>Calls the button's methods, even if the player can't use the button at present.</summary>
    public void Click()
    {
        // The loop needs a copy of the list, because the called methods may change the list.
        foreach (var call in calls.ToArray()) call.Run();
    }

    public void PointerClicked(PointerGesture gesture)
    {
        if (IsUsable) Click();
    }
}
