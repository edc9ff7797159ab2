namespace Game;

public sealed partial class CloudImplementation
{
    /// <summary>Makes the game save to the cloud at certain moments, such as after a purchase. Called once, when the program starts.</summary>
    public static void Attach()
    {
        Purchaser.OnPurchaseProcessingEnded += static isBought =>
        {
            if (isBought) CloudController.SetDirtyOffline(true);
        };
        var cameFromLevel = false;
        Scenes.Loaded += scene =>
        {
            if (cameFromLevel && scene.Name == GameUtils.MenuSceneName) CloudController.TrySaveToCloud().Forget();
            cameFromLevel = scene.Name == GameUtils.GameSceneName;
        };
        Application.FocusChanged += static focused =>
        {
            if (focused) CloudController.LookAgain().Forget();
        };
        Application.Leaving += CloudController.Finish;
    }
}
