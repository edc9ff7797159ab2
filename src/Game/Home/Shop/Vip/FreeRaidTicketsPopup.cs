/*
 * Shows three fanned tickets, the number granted and a button to close. Vip.GrantDailies opens it
 * after it has added the tickets to the wallet, so the popup only tells the player and plays the
 * flight to the inventory tile.
 */
namespace Game;

/// <summary>Tells VIPs that they have got the raid tickets of the day.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class FreeRaidTicketsPopup : DialogPopup
{
    const float TicketSize = 330, Fan = 14, Apart = 190;

    public Rect tickets = null!;
    public Label labelTicketCount = null!;

    public static readonly Template<FreeRaidTicketsPopup> Template = Dialog<FreeRaidTicketsPopup>(static (free, card) =>
    {
        free.tickets = card.Child().Sized(0, TicketSize * 0.8f);
        free.tickets.Rays(1300);
        for (var i = -1; i <= 1; i++)
        {
            // For i = -1, 0 and 1 the tickets stand at x -190, 0 and 190. The outer two are 30
            // lower and tilt by 14 degrees in opposite directions.
            var ticket = free.tickets.Icon(Icon.Of("RaidTicket"), TicketSize).Rect.Pin(Align.Center, i * Apart, -MathF.Abs(i) * 30);
            ticket.Object.LocalEulerAngles = new(0, 0, -i * Fan);
        }
        free.labelTicketCount = card.Label(TextLook.PopupTitle);
        card.Text("tickets_of_the_day", TextLook.Text).Rect.Sized(900, 0);
        var button = card.GoButton("thanks", free.OnCloseButton);
        button.Rect.Sized(760, 210);
        button.Object.Add<AndroidBackButton>();
        free.scaleLaterObjects = [button.Rect];
    });

    static int Count => Vip.GetConfig().daily_ticket_count;

    /// <summary>
    /// Without a UI director no popup appears.
    /// </summary>
    public static void Open() => SceneReferences.UIDirector?.AppendPopup<FreeRaidTicketsPopup>();

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        SceneReferences.MenuSounds.defaultPopupWhoosh?.Play();
        labelTicketCount.Text = LocalizedUIText.GetString("n_tickets", Count);
    }

    public void OnCloseButton()
    {
        // Starts the flight from the tickets before the popup hides. If the menu or its shop page
        // is missing, the popup just closes.
        director.GetPanel<MenuViewer>()?.GetView<MenuViewShop>()?.FlyToKit(new() { type = LootType.RAID_TICKET, amount = Count }, tickets);
        Hide(withAnimation: true);
    }
}
