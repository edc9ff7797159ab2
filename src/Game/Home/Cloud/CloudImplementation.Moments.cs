namespace Game;

public sealed partial class CloudImplementation
{
    /// <summary>Makes the game save to the cloud at certain moments, such as after a purchase. Called once, when the program starts.</summary>
    public static void Attach()
    {
        Purchaser.OnPurchaseProcessingEnded += static isBought => SaveIf(isBought);
        var cameFromLevel = false;
        Scenes.Loaded += scene =>
        {
            SaveIf(cameFromLevel && scene.Name == GameUtils.MenuSceneName);
            cameFromLevel = scene.Name == GameUtils.GameSceneName;
        };
        Application.FocusChanged += static focused =>
        {
            if (focused) CloudController.LookAgain().Forget();
        };
        Application.Leaving += CloudController.Finish;
    }

    static void SaveIf(bool isTime)
    {
        if (isTime) CloudController.TrySaveToCloud().Forget();
    }
}
