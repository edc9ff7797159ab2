namespace Game;

/// <summary>Stands in for a platform's store. It takes play money, called crumbs. After some hours the player gets another crumb.</summary>
public sealed class PlayMoneyStore : IInAppStore
{
    public const int MostStars = 5;

    const float AnswerSeconds = 0.2f;

    const int FirstCrumbs = 5, SecondsToNextCrumb = 8 * 3600;

    /// <summary>What happens when the player buys something. The game always uses <see cref="Course.Played"/>; the rest is for tests.</summary>
    public enum Course
    {
        /// <summary>The normal game: the player pays with crumbs.</summary>
        Played,
        Buys,
        Fails,

        /// <summary>The purchase succeeds, but the player gets the goods later, for example after a restart.</summary>
        Late,
    }

    public const string KEY = "PLAY_MONEY_STORE";

    [StoredAs(KEY)]
    public sealed class Data
    {
        public int lastNumber;

        public int crumbs;

        /// <summary>When the player last got crumbs, in Unix seconds; 0 means never.</summary>
        public int lastCrumb;

        public List<Payment>? open;

        /// <summary>The player's rating of the game; 0 if there is none.</summary>
        public int stars;
    }

    public Course course;

    public async Task<IReadOnlyList<Payment>> Connect()
    {
        await Wait.RealSeconds(AnswerSeconds);
        return LoadWithDueCrumb().open ?? [];
    }

    public string Purse => Tell("purse");

    public string? GetPrice(string product) => StoreCatalogue.Find(product) is { } sold ? Count(sold.price) : null;

    public string? GetAmount(string product) => StoreCatalogue.Find(product) is { } sold ? $"{sold.price}" : null;

    public Icon? Money => Icon.Of("Crumb");

    public bool CanPay(string product) => StoreCatalogue.Find(product) is { } sold && LoadWithDueCrumb().crumbs >= sold.price;

    static string Count(int crumbs) => crumbs == 1 ? LocalizedUIText.GetString("one_crumb") : LocalizedUIText.GetString("n_crumbs", crumbs);

    static Data LoadWithDueCrumb()
    {
        var data = GameStorage.LoadOrNew<Data>();
        if (data.lastCrumb > 0 && GetSecondsToNextCrumb(data) > 0) return data;
        data.crumbs += data.lastCrumb > 0 ? 1 : FirstCrumbs;
        data.lastCrumb = Utils.GetLikelyTimestamp();
        GameStorage.Save(data);
        return data;
    }

    static int GetSecondsToNextCrumb(Data data) => SecondsToNextCrumb - StoredTime.LeastSecondsSince(data.lastCrumb);

    public async Task<Payment?> Buy(string product)
    {
        await Wait.RealSeconds(AnswerSeconds);
        if (StoreCatalogue.Find(product) is not { } sold || !await IsPaid(sold)) return null;
        var data = LoadWithDueCrumb();
        if (course == Course.Played) data.crumbs -= sold.price;
        var payment = new Payment { number = ++data.lastNumber, product = product };
        (data.open ??= []).Add(payment);
        GameStorage.Save(data);
        return course == Course.Late ? null : payment;
    }

    public void Finish(Payment payment)
    {
        var data = GameStorage.LoadOrNew<Data>();
        data.open?.RemoveAll(open => open.number == payment.number);
        GameStorage.Save(data);
    }

    static string Page => ContentLibrary.Game.One<StoreCatalogue>().page;

    public bool MayOwe => GameStorage.LoadOrNew<Data>().open is { Count: > 0 };

    public bool HasUpdatePage => Page.Length > 0;

    public void ShowPage()
    {
        if (Page.Length > 0) Opener.Open(Page);
        else Rate().Forget();
    }

    static async Task Rate()
    {
        var stars = await StorePageCard.Show(GameStorage.LoadOrNew<Data>().stars);
        var data = GameStorage.LoadOrNew<Data>();
        data.stars = stars;
        GameStorage.Save(data);
    }

    async Task<bool> IsPaid(StoreProduct product)
    {
        if (course != Course.Played) return course != Course.Fails;
        var data = LoadWithDueCrumb();
        var isEnough = data.crumbs >= product.price;
        // If a popup is open, it already shows the goods and their price. The player then need not confirm the purchase on another card.
        if (isEnough && SceneReferences.UIDirector?.GetOpenPopupCount() > 0) return true;
        return await StoreCard.Show(product, isEnough, Tell(isEnough ? "purse" : "purse_too_light"));
    }

    static string Tell(string key)
    {
        var data = LoadWithDueCrumb();
        return LocalizedUIText.GetString(key, Count(data.crumbs), GameUtils.FormatHoursAndMinutes(GetSecondsToNextCrumb(data)));
    }
}
