namespace Game;

/// <summary>Signs the player in to the platform on which the game runs. The same account works on all of the player's devices.</summary>
public interface IPlayerSignIn
{
    bool IsAuthenticated { get; }

    /// <summary>Proves the player's identity to servers.</summary>
    string IdToken { get; }

    /// <param name="silently">signs the last player in again, without asking</param>
    /// <returns>why it failed; null if the player is signed in</returns>
    Task<string?> Authenticate(bool silently);

    void SignOut();
}

public static class PlayerSignIn
{
    static readonly PerProcess<IPlayerSignIn> provider = new(static () => new FolderSignIn());

    public static IPlayerSignIn Provider
    {
        get => provider.Value;
        set => provider.Value = value;
    }
}
