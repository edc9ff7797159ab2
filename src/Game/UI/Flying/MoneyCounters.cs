namespace Game;

/// <summary>
/// Keeps the player's cash and gems on the screen as they are, while a chest, a wheel or a purchase has yet to show what the player already owns.
/// </summary>
public sealed class MoneyCounters : Component
{
    readonly HashSet<object> holders = [];

    public static bool AreHeld => SceneReferences.UIDirector?.Get<MoneyCounters>() is { holders.Count: > 0 };

    public static void Hold(object by) => SceneReferences.UIDirector?.Object.GetOrAdd<MoneyCounters>().holders.Add(by);

    public static void Release(object by)
    {
        if (SceneReferences.UIDirector?.Get<MoneyCounters>()?.holders.Remove(by) == true) CurrencyWallet.RaiseCurrenciesChanged();
    }
}
