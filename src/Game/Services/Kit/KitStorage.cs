namespace Game;

/// <summary>The values that <see cref="Corvane"/>, the publisher's kit, saves on the player's computer.</summary>
public sealed class KitStorage
{
    const string FileName = "corvane.json";

    static readonly PerProcess<KitStorage> storage = new(static () => KitFile.Read<KitStorage>(FileName, "Corvane storage init exception: "));

    /// <summary>The id of this installation.</summary>
    public string idfv = "";

    public bool consetWasGranted;
    public bool rateAppPopupWasShowed;
    public bool isPremium;

    public static KitStorage instance => storage.Value;

    /// <summary>Saves all values. Must be called after each change.</summary>
    public static void save() => KitFile.Write(FileName, instance);
}
