/*
 * Passes the kit's calls to the platform through a replaceable IKitNative, which only logs until
 * another is set, and keeps the rule that the custom rating popup is granted once.
 */
namespace Game;

public static partial class AndroidNativeBridge
{
    static readonly PerProcess<NativeState> native = new();

    sealed class NativeState
    {
        public IKitNative part = new NoKitNative();
    }

    public static IKitNative Native
    {
        get => native.Value.part;
        set => native.Value.part = value;
    }

    public static void setDeviceId(string id) => Native.Tell("setPromoDeviceId", id);

    public static void startAdNetworks()
    {
        Native.Tell("pingFacebook", 1);
        Native.Tell("updateAmazonMobileAds");
    }

    public static bool claimCustomRateAppPopup()
    {
        // The claim is saved before true is returned, so later calls get false, even after a
        // restart.
        var storage = KitStorage.instance;
        if (storage.rateAppPopupWasShowed) return false;
        storage.rateAppPopupWasShowed = true;
        KitStorage.save();
        return true;
    }
}
