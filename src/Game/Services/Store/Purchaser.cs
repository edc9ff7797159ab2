namespace Game;

/// <summary>Every purchase for real money passes through here.</summary>
public static class Purchaser
{
    public const string KEY = "KEY_PURCHASER_DATA";

    const int Day = 86400;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Action<string>? give;
        public bool isInitialized, isBuying;

        /// <summary>The numbers of all payments whose goods were given since the program started.</summary>
        public HashSet<int> given = [];
        public Action? initialized;
        public Action<bool>? processingEnded;
    }

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>When the player last bought something, by the server's clock; 0 for never.</summary>
        public int lastPurchaseTimestamp;
    }

    /// <summary>Raised when the store has answered for the first time since the program started.</summary>
    public static event Action OnPurchaserInitialized
    {
        add => state.Value.initialized += value;
        remove => state.Value.initialized -= value;
    }

    /// <summary>Raised at the end of a purchase, with true if something was bought. The player has the goods by then.</summary>
    public static event Action<bool> OnPurchaseProcessingEnded
    {
        add => state.Value.processingEnded += value;
        remove => state.Value.processingEnded -= value;
    }

    /// <summary>Connects to the store, and gives the goods of payments that are still open.</summary>
    public static async Task Initialize(Action<string> give)
    {
        state.Value.give = give;
        var open = await InAppStore.Provider.Connect();
        state.Value.isInitialized = true;
        state.Value.initialized?.Invoke();
        foreach (var payment in open) await GiveInMenu(payment);
    }

    /// <summary>While a purchase is under way, the store refuses others.</summary>
    public static bool IsBuying => state.Value.isBuying;

    /// <summary>The price as the player reads it; empty if the store doesn't sell the product.</summary>
    public static string GetPrice(string product) => InAppStore.Provider.GetPrice(product) ?? "";

    /// <summary>Asks the store for payments that were confirmed late, and gives the paid goods as soon as the menu is loaded.</summary>
    /// <returns>whether there are such payments; null when the store does not answer</returns>
    public static async Task<bool?> Restore()
    {
        if (!state.Value.isInitialized || state.Value.isBuying) return null;
        state.Value.isBuying = true;
        try
        {
            var open = (await InAppStore.Provider.Connect()).Where(static payment => GetPrice(payment.product!).Length > 0).ToList();
            foreach (var payment in open) GiveInMenu(payment).Forget();
            return open.Count > 0;
        }
        catch (Exception error)
        {
            Log.Warning($"The store does not list the open payments: {error.Message}", error);
            return null;
        }
        finally
        {
            state.Value.isBuying = false;
        }
    }

    /// <param name="product">one of <see cref="ProductIds"/></param>
    /// <param name="completed">called with true if the product was bought; the player has the goods by then</param>
    public static void BuyProduct(string product, Action<bool> completed)
    {
        if (!state.Value.isInitialized || state.Value.isBuying) completed(false);
        else Buy(product, completed).Forget();
    }

    static async Task Buy(string product, Action<bool> completed)
    {
        var payment = await Ask(product);
        if (payment == null) state.Value.processingEnded?.Invoke(false);
        else if (GameStorage.HoldsUnreadRecords) GiveInMenu(payment.Value).Forget();
        else
        {
            completed(TryComplete(payment.Value));
            return;
        }
        completed(false);
    }

    /// <returns>null when nothing was paid</returns>
    static async Task<Payment?> Ask(string product)
    {
        state.Value.isBuying = true;
        try
        {
            return await InAppStore.Provider.Buy(product);
        }
        catch (Exception error)
        {
            Log.Error($"The store could not sell {product}.", error);
            return null;
        }
        finally
        {
            state.Value.isBuying = false;
        }
    }

    /// <summary>Gives the paid goods when the menu is loaded. Goods that are given earlier could be lost.</summary>
    static async Task GiveInMenu(Payment payment)
    {
        await Wait.Until(static () => Scenes.IsLoaded(GameUtils.MenuSceneName) && !GameStorage.HoldsUnreadRecords);
        TryComplete(payment);
    }

    /// <summary>Gives the goods of a payment. If that fails, the payment stays open.</summary>
    static bool TryComplete(Payment payment)
    {
        try
        {
            Complete(payment);
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"The goods of payment {payment.number} ({payment.product}) could not be given.", error);
            return false;
        }
    }

    /// <summary>Must not await. Otherwise the goods could be saved in one frame, and the closed payment in a later frame.</summary>
    static void Complete(Payment payment)
    {
        // Initialize and Restore can both find the same payment.
        if (state.Value.given.Contains(payment.number)) return;
        state.Value.give!(payment.product!);
        state.Value.given.Add(payment.number);
        InAppStore.Provider.Finish(payment);
        GameStorage.Save(new Data { lastPurchaseTimestamp = Utils.GetLikelyTimestamp() });
        state.Value.processingEnded?.Invoke(true);
    }

    public static bool HasMadeAPurchaseLastDays(int days) => GameStorage.LoadOrNew<Data>().lastPurchaseTimestamp is > 0 and var last
        && StoredTime.SecondsSince(last) <= days * Day;
}
