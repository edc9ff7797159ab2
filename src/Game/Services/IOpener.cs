namespace Game;

/// <summary>Opens a web page or a new e-mail in the player's own program.</summary>
public interface IOpener
{
    /// <returns>whether the system accepts the address</returns>
    bool Open(Uri address);
}

public static class Opener
{
    /// <summary>The schemes of the addresses that the game opens. An address with another scheme could run a program on the computer.</summary>
    static readonly string[] safeSchemes = [Uri.UriSchemeHttps, Uri.UriSchemeHttp, Uri.UriSchemeMailto];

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

    public static Uri? Last => state.Value.last;

    public static bool CanOpen(string address) => Uri.TryCreate(address, UriKind.Absolute, out var found) && safeSchemes.Contains(found.Scheme);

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

/// <summary>Accepts every address, but opens nothing. The game uses it when it runs without a window.</summary>
sealed class NoOpener : IOpener
{
    public bool Open(Uri address) => true;
}
