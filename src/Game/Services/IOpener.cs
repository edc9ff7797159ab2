namespace Game;

/// <summary>Opens a web page in the player's browser, or a new e-mail in the player's mail program.</summary>
public interface IOpener
{
    /// <returns>whether the system has accepted the address</returns>
    bool Open(Uri address);
}

public static class Opener
{
    /// <summary>Only these schemes are safe: others can start a program.</summary>
    static readonly string[] allowed = [Uri.UriSchemeHttps, Uri.UriSchemeHttp, Uri.UriSchemeMailto];

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public IOpener provider = new NoOpener();
        public Uri? last;
    }

    public static IOpener Provider
    {
        get => state.Value.provider;
        set => state.Value.provider = value;
    }

    /// <summary>The last address given to the system; null if there was none.</summary>
    public static Uri? Last => state.Value.last;

    public static bool CanOpen(string address) => Uri.TryCreate(address, UriKind.Absolute, out var found) && allowed.Contains(found.Scheme);

    /// <returns>false if the address is neither a web page nor an e-mail, or if the system refuses it</returns>
    public static bool Open(string address)
    {
        if (!CanOpen(address))
        {
            Log.Warning("An address is not opened: it is neither a web page nor an e-mail.");
            return false;
        }
        state.Value.last = new(address);
        return Provider.Open(state.Value.last);
    }
}

/// <summary>Used without a window: opens nothing, and reports success.</summary>
sealed class NoOpener : IOpener
{
    public bool Open(Uri address) => true;
}
