namespace Game;

/// <summary>Marks a control at which the frame of the arrow keys may rest while there is no main button: Enter does no harm there.</summary>
public interface IFocusRest
{
    bool MayRest { get; }
}
