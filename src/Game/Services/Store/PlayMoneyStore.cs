namespace Game;

/// <summary>
/// Stands in for a platform's store. The store has prices and asks before it sells, but takes only play money. A player who comes back after some
/// hours gets one crumb of this money.
/// </summary>
public sealed class PlayMoneyStore : IInAppStore
{
    public const int MostStars = 5;

    const float AnswersAfter = 0.2f;

    const int FirstCrumbs = 5, SecondsToNextCrumb = 8 * 3600;

    /// <summary>What happens to purchases. Tests and scripts can change it.</summary>
    public enum Course
    {
        /// <summary>The store asks, and the player says yes or no.</summary>
        Played,
        Buys,
        Fails,

        /// <summary>The player pays, but the game learns of it only at its next start.</summary>
        Late,
    }

    public const string KEY = "PLAY_MONEY_STORE";

    [StoredAs(KEY)]
    public sealed class Data
    {
        public int lastNumber;

        public int crumbs;

        /// <summary>When the last crumb came, by the server's clock; 0 before the first.</summary>
        public int lastCrumb;

        /// <summary>Payments whose goods the player has not received yet.</summary>
        public List<Payment>? open;

        /// <summary>The player's rating of the game; 0 before an answer.</summary>
        public int stars;
    }

    public Course course;

    public async Task<IReadOnlyList<Payment>> Connect()
    {
        await Wait.RealSeconds(AnswersAfter);
        return OpenBook().open ?? [];
    }

    public string Purse => LocalizedUIText.GetString("purse", Count(OpenBook().crumbs));

    public string? GetPrice(string product) => StoreCatalogue.Find(product) is { } sold ? Count(sold.price) : null;

    public string? GetAmount(string product) => StoreCatalogue.Find(product) is { } sold ? $"{sold.price}" : null;

    public Icon? Money => Icon.Of("Crumb");

    public bool CanPay(string product) => StoreCatalogue.Find(product) is { } sold && OpenBook().crumbs >= sold.price;

    static string Count(int crumbs) => crumbs == 1 ? LocalizedUIText.GetString("one_crumb") : LocalizedUIText.GetString("n_crumbs", crumbs);

    /// <summary>Loads the record, and puts the next crumb into the purse if it is due.</summary>
    static Data OpenBook()
    {
        var book = GameStorage.LoadOrNew<Data>();
        if (book.lastCrumb > 0 && GetSecondsToNextCrumb(book) > 0) return book;
        book.crumbs += book.lastCrumb > 0 ? 1 : FirstCrumbs;
        book.lastCrumb = Utils.GetLikelyTimestamp();
        GameStorage.Save(book);
        return book;
    }

    static int GetSecondsToNextCrumb(Data book) => SecondsToNextCrumb - StoredTime.LeastSecondsSince(book.lastCrumb);

    public async Task<Payment?> Buy(string product)
    {
        await Wait.RealSeconds(AnswersAfter);
        if (StoreCatalogue.Find(product) is not { } sold || !await IsPaid(sold)) return null;
        var book = OpenBook();
        if (course == Course.Played) book.crumbs -= sold.price;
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

    async Task<bool> IsPaid(StoreProduct product)
    {
        if (course != Course.Played) return course != Course.Fails;
        var book = OpenBook();
        var isEnough = book.crumbs >= product.price;
        // The open popup shows the goods and their price, so the store need not ask again.
        if (isEnough && SceneReferences.UIDirector?.GetOpenPopupCount() > 0) return true;
        var next = GameUtils.FormatTimeSpanShort(TimeSpan.FromSeconds(GetSecondsToNextCrumb(book)), "white");
        return await StoreCard.Show(product, isEnough, isEnough ? Purse : LocalizedUIText.GetString("purse_too_light", Count(book.crumbs), next));
    }
}
