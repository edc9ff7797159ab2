namespace Game;

/// <summary>When a copy is sent besides the changes that ask for it themselves, and when a newer one is looked for besides the start.</summary>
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
        Application.FocusChanged += static focused =>
        {
            if (focused) CloudController.LookAgain().Forget();
        };
    }

    static void SaveIf(bool isTime)
    {
        if (isTime) CloudController.TrySaveToCloud().Forget();
    }
}
