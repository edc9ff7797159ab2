namespace Game;

/// <summary>When a copy is sent besides the changes that ask for it themselves.</summary>
public sealed partial class CloudImplementation
{
    /// <summary>Runs when the program has loaded.</summary>
    public static void Attach()
    {
        Purchaser.OnPurchaseProcessingEnded += static isBought => SaveIf(isBought);
        var cameFromLevel = false;
        Scenes.Loaded += scene =>
        {
            SaveIf(cameFromLevel && scene.Name == GameUtils.MenuSceneName);
            cameFromLevel = scene.Name == GameUtils.GameSceneName;
        };
    }

    static void SaveIf(bool isTime)
    {
        if (isTime) CloudController.TrySaveToCloud().Forget();
    }
}
