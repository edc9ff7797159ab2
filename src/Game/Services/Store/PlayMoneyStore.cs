namespace Game;

/// <summary>Stands in for a platform's store: it has prices and asks before it sells, but nothing is ever charged.</summary>
public sealed class PlayMoneyStore : IInAppStore
{
    public const int MostStars = 5;

    const float AnswersAfter = 0.2f;

    /// <summary>What happens to purchases while a script plays the game.</summary>
    public enum Course
    {
        /// <summary>The store asks, and the player says yes or no.</summary>
        Played,
        Buys,
        Fails,

        /// <summary>The player pays, but the game learns of it only at its next start.</summary>
        Late,
    }

    [StoredAs("PLAY_MONEY_STORE")]
    public sealed class Data
    {
        public int lastNumber;

        /// <summary>Payments whose goods the player has not received yet.</summary>
        public List<Payment>? open;

        /// <summary>The player's rating of the game; 0 before an answer.</summary>
        public int stars;
    }

    public Course course;

    public async Task<IReadOnlyList<Payment>> Connect()
    {
        await Wait.RealSeconds(AnswersAfter);
        return GameStorage.LoadOrNew<Data>().open ?? [];
    }

    public string? GetPrice(string product) => StoreCatalogue.Find(product)?.price;

    public async Task<Payment?> Buy(string product)
    {
        await Wait.RealSeconds(AnswersAfter);
        if (StoreCatalogue.Find(product) is not { } sold || !await IsPaid(sold)) return null;
        var book = GameStorage.LoadOrNew<Data>();
        var payment = new Payment { number = ++book.lastNumber, product = product };
        (book.open ??= []).Add(payment);
        GameStorage.Save(book);
        return course == Course.Late ? null : payment;
    }

    public void Finish(Payment payment)
    {
        var book = GameStorage.LoadOrNew<Data>();
        book.open?.RemoveAll(open => open.number == payment.number);
        GameStorage.Save(book);
    }

    static string Page => ContentLibrary.Game.One<StoreCatalogue>().page;

    public bool MayOwe => GameStorage.LoadOrNew<Data>().open is { Count: > 0 };

    public bool HasNewerGame => Page.Length > 0;

    public void ShowPage()
    {
        if (Page.Length > 0) Opener.Open(Page);
        else Rate().Forget();
    }

    static async Task Rate()
    {
        var stars = await StorePageCard.Show(GameStorage.LoadOrNew<Data>().stars);
        var book = GameStorage.LoadOrNew<Data>();
        book.stars = stars;
        GameStorage.Save(book);
    }

    async Task<bool> IsPaid(StoreProduct product) => course == Course.Played ? await StoreCard.Show(product) : course != Course.Fails;
}
