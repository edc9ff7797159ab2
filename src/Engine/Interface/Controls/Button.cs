namespace Engine;

/// <summary>Calls operations when it is clicked: those that its layout names, and the handlers of <see cref="Clicked"/>.</summary>
public sealed class Button : Selectable, IPointerClick
{
    readonly List<Call> calls = [];

    readonly record struct Call(Action Run, Delegate Operation);

    /// <summary>Raised by a click, in the order of subscribing, together with the operations of the layout.</summary>
    public event Action Clicked
    {
        add => calls.Add(new(value, value));
        remove
        {
            var index = calls.FindLastIndex(call => call.Operation.Equals(value));
            if (index >= 0) calls.RemoveAt(index);
        }
    }

    /// <summary>
    /// The names of the operations that a click calls, such as "ExitPopup.OnNoButton", once for their class and once for each
    /// base class. The robot's scripts name buttons by their operations.
    /// </summary>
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

    /// <summary>Whether a click does anything.</summary>
    public bool HasCalls => calls.Count > 0;

    public Button Calls(Action operation)
    {
        calls.Add(new(operation, operation));
        return this;
    }

    /// <summary>Calls an operation with a constant.</summary>
    public Button Calls<T>(Action<T> operation, T constant)
    {
        calls.Add(new(() => operation(constant), operation));
        return this;
    }

    /// <summary>Drops every operation and handler, for a button that gets a new task.</summary>
    public void ForgetCalls() => calls.Clear();

    /// <summary>Calls the operations and handlers of a click, even if the player cannot click the button now.</summary>
    public void Click()
    {
        // A copy: a handler may remove itself or add others.
        foreach (var call in calls.ToArray()) call.Run();
    }

    public void PointerClicked(PointerGesture gesture)
    {
        if (IsUsable) Click();
    }
}
