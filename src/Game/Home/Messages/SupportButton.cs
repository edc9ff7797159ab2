/*
 * Builds a mailto link whose body lists the device, the account and the game version, and hands it
 * to the system. If that fails, the address itself appears on the screen.
 */
using System.Text;

namespace Game;

/// <summary>Opens an email to support, with details of the device and the account.</summary>
public sealed class SupportButton : Component
{
    const string Unknown = "N/A";

    public void OnClick()
    {
        var address = Corvane.gameConfig.support_email;
        var subject = LocalizedUIText.GetString("help_subject");
        // Escaping keeps line breaks, spaces and & inside their own field: a line break becomes
        // %0A.
        if (!Opener.Open($"mailto:{address}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(GetBody())}"))
            FloatingErrorText.Show(this, address);
    }

    static string GetBody()
    {
        var (device, hasAccount) = (Corvane.runtimeInfo, CloudController.HaveAccountId());
        // The blank line and the rule leave space for the player's own words above the details.
        return new StringBuilder("\n________\n")
            .Append("\nModel: ").Append(device.deviceModel)
            .Append("\nOS: ").Append(device.operatingSystem)
            .Append("\nCloud ID: ").Append(hasAccount && ServerController.IsLoggedIn() ? CloudController.GetUsername() : Unknown)
            .Append("\nAccount ID: ").Append(hasAccount ? CloudController.GetAccountId() : Unknown)
            .Append("\nDevice ID: ").Append(device.deviceId)
            .Append("\nVersion: ").Append(GetVersionText()).Append(" (").Append(GetBuildCode()).Append(')').ToString();
    }
}
