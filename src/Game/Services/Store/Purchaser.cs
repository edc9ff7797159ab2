namespace Game;

/// <summary>
/// Buys products from the store and gives the player the goods. If the game is closed right after the payment, the player gets the goods
/// after the next start.
/// </summary>
public static class Purchaser
{
    public const string KEY = "KEY_PURCHASER_DATA";

    const int Day = 86400;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Action<string>? give;
        public bool isInitialized, isBuying;
        public HashSet<int> finishedPayments = [];
        public Action? initialized;
        public Action<bool>? processingEnded;
    }

    [StoredAs(KEY)]
    public sealed class Data
    {
        public int lastPurchaseTimestamp;
    }

    public static event Action OnPurchaserInitialized
    {
        add => state.Value.initialized += value;
        remove => state.Value.initialized -= value;
    }

    /// <summary>Raised with true when the player has the goods, and with false when nothing was bought.</summary>
    public static event Action<bool> OnPurchaseProcessingEnded
    {
        add => state.Value.processingEnded += value;
        remove => state.Value.processingEnded -= value;
    }

    public static async Task Initialize(Action<string> give)
    {
        state.Value.give = give;
        var open = await InAppStore.Provider.Connect();
        state.Value.isInitialized = true;
        state.Value.initialized?.Invoke();
        foreach (var payment in open) await GiveInMenu(payment);
    }

    public static bool IsBuying => state.Value.isBuying;

    /// <summary>Returns the price with its currency, or an empty text if the store doesn't sell the product.</summary>
    public static string GetPrice(string product) => InAppStore.Provider.GetPrice(product) ?? "";

    /// <summary>
    /// Gives the player all goods that are paid for but not given yet. If a level is running, the player gets them later, in the menu.
    /// </summary>
    /// <returns>whether there are such goods; null if the store is not ready or does not answer</returns>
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
    /// <param name="completed">called with true if the player has the goods</param>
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

    /// <summary>
    /// Gives the goods of a payment as soon as the menu is open. Before that, the game may still load a save from the cloud, which would not
    /// contain the goods.
    /// </summary>
    static async Task GiveInMenu(Payment payment)
    {
        await Wait.Until(static () => Scenes.IsLoaded(GameUtils.MenuSceneName) && !GameStorage.HoldsUnreadRecords);
        TryComplete(payment);
    }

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

    /// <summary>Gives the goods of a payment and closes the payment. Don't await here: both changes must be saved in the same frame.</summary>
    static void Complete(Payment payment)
    {
        // Initialize and Restore can both find the same payment.
        if (state.Value.finishedPayments.Contains(payment.number)) return;
        state.Value.give!(payment.product!);
        state.Value.finishedPayments.Add(payment.number);
        InAppStore.Provider.Finish(payment);
        GameStorage.Save(new Data { lastPurchaseTimestamp = Utils.GetLikelyTimestamp() });
        state.Value.processingEnded?.Invoke(true);
    }

    public static bool HasMadeAPurchaseLastDays(int days) => GameStorage.LoadOrNew<Data>().lastPurchaseTimestamp is > 0 and var last
        && StoredTime.SecondsSince(last) <= days * Day;
}
