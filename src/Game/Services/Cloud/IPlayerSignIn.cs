namespace Game;

/// <summary>Knows who sits before the screen, on every device on which he signs in.</summary>
public interface IPlayerSignIn
{
    bool IsAuthenticated { get; }

    /// <summary>Proves to a server who has signed in; none while nobody has.</summary>
    string IdToken { get; }

    /// <param name="silently">asks nobody: whoever signed in here earlier is signed in again</param>
    /// <returns>none when he is signed in, otherwise why not</returns>
    Task<string?> Authenticate(bool silently);

    void SignOut();
}

public static class PlayerSignIn
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public IPlayerSignIn provider = new FolderSignIn();
    }

    public static IPlayerSignIn Provider
    {
        get => state.Value.provider;
        set => state.Value.provider = value;
    }
}
