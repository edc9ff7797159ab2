/*
 * Runs a game on the computer "desk" whose shared folder the tests rename away or lock. The
 * constructor brings that game to the home page before each test, and the tests then drive it
 * through the helpers of TwoComputers, which play frames until a condition holds. Each test starts
 * a sign-in, or a whole game, while the folder can't answer, gives the folder back, and checks
 * what the player sees.
 */
using static Game.Tests.Online.TwoComputers;

namespace Game.Tests.Online;

/// <summary>A player signs in while the shared folder is away, or answers late.</summary>
public sealed class SlowFolderTests : IDisposable
{
    readonly TwoComputers computers = new();
    GameProcess game;

    public SlowFolderTests() => game = computers.StartAtHome("desk", level: 7);

    public void Dispose()
    {
        // The game ends before its folders go, because computers.Dispose deletes them and fails
        // the test if that doesn't succeed.
        game.Dispose();
        computers.Dispose();
    }

    static UIDirector Director => SceneReferences.UIDirector!;

    static CloudSignInPanel Panel => Director.GetPanel<CloudSignInPanel>()!;

    /// <summary>While another computer uses the folder, this one has to wait.</summary>
    FileStream KeepBusy() => new(Path.Combine(computers.Shared, "in-use.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);

    [Fact]
    public void TheFirstSignInAfterTheFolderIsBackAsksForTheName()
    {
        Director.EnterPanel<CloudSignInPanel>();
        Directory.Move(computers.Shared, computers.Shared + " away");
        Panel.OnSocialButton();
        // Both conditions matter: the game has noticed the missing folder, and the button works
        // again, so the first attempt is over before the folder returns.
        Play(game, static () => !ServerController.HasInternetConnection() && Panel.signInButton.Interactable);
        Directory.Move(computers.Shared + " away", computers.Shared);
        Panel.OnSocialButton();
        Play(game, static () => ServiceCard.Shown is SignInCard || Panel.signInButton.Interactable);
        Assert.IsType<SignInCard>(ServiceCard.Shown);
    }

    [Fact]
    public void AfterAStartWithoutTheFolderThePlayerSignsInAtTheFirstTry()
    {
        SignIn(game);
        game.Dispose();
        Directory.Move(computers.Shared, computers.Shared + " away");
        // Without a level, StartAtHome writes no save, so this start continues with what the first
        // game left in the desk's own folder.
        game = computers.StartAtHome("desk");
        PlatformSignIn.SignOut();
        Directory.Move(computers.Shared + " away", computers.Shared);
        Assert.True(Wait(game, BeginSignIn(game)));
    }

    [Fact]
    public void APlayerWhoLeftTheSignInIsNotSentHome()
    {
        Director.EnterPanel<CloudSignInPanel>();
        // The lock is held until the player has left the panel, so the sign-in is still under way
        // when the menu opens.
        using (KeepBusy())
        {
            Panel.OnSocialButton();
            game.Run(0.1f);
            Director.EnterPanel<MenuAgentPanel>();
        }
        SayName(game, static () => ServiceCard.Shown != null);
        Play(game, static () => CloudController.GetData().socialLoggedIn && Panel.signInButton.Interactable);
        // A late change of panel gets another second to happen. Without it, the check below could
        // pass too early.
        game.Run(1);
        Assert.True(Director.GetPanel<MenuAgentPanel>()!.IsVisible);
    }

    [Fact]
    public void NoFightIsCoveredByTheQuestionForTheName()
    {
        Task<CloudController.Connection> connection;
        using (KeepBusy())
        {
            connection = CloudController.TryConnectToPlatform();
            game.Run(0.1f);
            Scenes.Load(GameUtils.GameSceneName);
            game.Run(1);
        }
        // A connection that ends without a question also stops the wait. If the card appears
        // instead, the next line fails.
        Play(game, () => connection.IsCompleted || ServiceCard.Shown != null);
        Assert.Null(ServiceCard.Shown);
    }
}
