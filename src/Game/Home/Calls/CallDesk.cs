/*
 * Builds the desk scene with its figures and telephones, and rings the telephones of unanswered
 * calls in rotation. Template creates everything; Setup then takes the open difficulties and
 * dresses the agent. In its Frame, CallDesk works out from the clock whose turn it is, calls Ring
 * on that telephone and invokes rang. RingingPhone notes the start time there and moves its
 * receiver in its own Frame.
 */
namespace Game;

/// <summary>The desk on the roof where calls come in. The telephones of unanswered calls ring in turn.</summary>
public sealed class CallDesk : Component
{
    const float DeskTop = 0.99f, DeskAt = -1.1f, Round = 3;

    static readonly Vector3 atEar = new(0.27f, 0.15f, 0.06f);

    public static readonly Template<CallDesk> Template = new("Call desk", static () =>
    {
        var root = new SceneObject("Call desk");
        var desk = root.Add<CallDesk>();
        for (var i = -3; i <= 3; i++) Place("CallDesk", new(i * 2, 0, DeskAt), 0);
        Place("Switchboard", new(-3.5f, 0, 1.6f), 180);
        Place("Cat", new(2.75f, DeskTop, -1.2f), 200, 0.8f);
        Place("Scooter", new(2.72f, 0, -1.9f), 70, 0.78f);
        Place("TUTORIAL_CHEST", new(-2.95f, 0, -1.8f), 165, 0.5f);
        Place("SILVER_GIFT_CHEST", new(-2.3f, 0, -1.75f), 200, 0.42f);
        Place("SILVER_GIFT_CHEST", new(-2.27f, 0.245f, -1.75f), 150, 0.32f);

        desk.agent = OfficeRoof.Friend(root, nameof(AgentId.VANGUARD), "OnThePhone", default, 180);
        desk.friends = root.Add<RoofFriends>();
        desk.friends.Add(OfficeRoof.Friend(root, nameof(AgentId.SCIENTIST), "Operator", new(-2.75f, 0, 0.2f), 205));
        var cowboy = OfficeRoof.Friend(root, nameof(AgentId.COWBOY), "OnThePhone", new(2.9f, 0, 0.2f), 170);
        desk.friends.Add(cowboy);
        // As a child of the head bone, each receiver follows the head's movement.
        foreach (var talks in (Figure[])[desk.agent, cowboy])
        {
            var receiver = GameModels.Build("Receiver");
            (receiver.Parent, receiver.LocalPosition) = (talks.Bone(BodyBone.Head), atEar);
        }

        AddPhone(OperationDifficulty.EASY, 3.4f, 190);
        AddPhone(OperationDifficulty.MEDIUM, -2.1f, 190);
        AddPhone(OperationDifficulty.HARD, 2.1f, 170);
        AddPhone(OperationDifficulty.EXTREME, -3.3f, 170);
        return root;

        SceneObject Place(string look, Vector3 at, float turn, float size = 1) => OfficeRoof.Place(root, look, at, turn, size);

        void AddPhone(OperationDifficulty difficulty, float x, float turn) =>
            desk.phones[difficulty] = Place($"Phone_{difficulty}", new(x, DeskTop, DeskAt - 0.05f), turn).Add<RingingPhone>();
    });

    readonly Dictionary<OperationDifficulty, RingingPhone> phones = [];
    Figure agent = null!;
    List<SceneObject> gear = [];
    RoofFriends friends = null!;

    OperationDifficulty[] waiting = [];

    int lastRing = -1;

    /// <summary>Called with the difficulty of the call whose telephone rings.</summary>
    public Action<OperationDifficulty>? rang;

    /// <summary>
    /// The order given is the order of ringing. Each difficulty needs a telephone in the
    /// dictionary, or the lookup in Frame throws.
    /// </summary>
    public void Setup(IEnumerable<OperationDifficulty> unanswered)
    {
        waiting = [.. unanswered];
        if (ItemController.Instance?.equipment.GetActiveAgent() is not { } active) return;
        People.Dress(agent, active.GetSkinData()?.look ?? active.agentId.ToString(), detail: People.NearEye);
        // Removes the pieces of the last Setup before the list that holds them is replaced.
        foreach (var piece in gear) piece.Destroy();
        gear = WornGear.PutKit(agent);
        friends.MakeRoomFor(active.agentId);
    }

    protected override void Frame()
    {
        if (waiting.Length == 0) return;
        // Four telephones share a round of 3 seconds, so a turn lasts 0.75 seconds. lastRing keeps
        // later frames of the same turn from ringing again.
        var ring = (int)(Time.RealNow / (Round / phones.Count));
        if (ring == lastRing) return;
        lastRing = ring;
        // With two calls waiting, turns 0 and 1 ring while 2 and 3 stay silent, so the round keeps
        // its length.
        if (ring % phones.Count >= waiting.Length) return;
        var difficulty = waiting[ring % phones.Count];
        phones[difficulty].Ring();
        rang?.Invoke(difficulty);
    }
}

public sealed class RingingPhone : Component
{
    const float Seconds = 0.9f, Shakes = 11, Tilt = 9, Hop = 0.05f;

    SceneObject receiver = null!, noise = null!;
    Vector3 rest;
    float begun = float.NegativeInfinity;

    public void Ring() => begun = Time.RealNow;

    /// <summary>
    /// The telephone's model must have children with both names.
    /// </summary>
    protected override void Created()
    {
        (receiver, noise) = (Object.Find("receiver")!, Object.Find("ringing")!);
        // Frame adds the lift to this fixed position, so it can't build up from frame to frame.
        rest = receiver.LocalPosition;
    }

    protected override void Frame()
    {
        var time = Time.RealNow - begun;
        noise.Active = time < Seconds;
        // Falls from 1 to 0 within 0.9 seconds of a ring, so tilt and lift fade together. After
        // 0.45 seconds, half of each is left.
        var strength = Math.Clamp(1 - time / Seconds, 0, 1);
        receiver.LocalEulerAngles = new(0, 0, Tilt * strength * MathF.Sin(time * Shakes * MathF.Tau));
        receiver.LocalPosition = rest + new Vector3(0, Hop * strength, 0);
    }
}
