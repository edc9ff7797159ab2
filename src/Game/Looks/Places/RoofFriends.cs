namespace Game;

/// <summary>The agents that stand beside the active agent.</summary>
public sealed class RoofFriends : Component
{
    readonly List<(Figure Figure, string Pose)> friends = [];

    public void Add(Figure friend)
    {
        friends.Add((friend, friend.Clip));
        var jumps = friend.Object.Add<RepeatsClip>();
        (jumps.IsEnabled, jumps.share) = (false, friends.Count * 0.31f % 1);
    }

    /// <summary>Dresses the friends in their current outfits. If a friend is on the podium, VANGUARD takes that friend's usual place.</summary>
    public void MakeRoomFor(AgentId onPodium)
    {
        foreach (var (figure, _) in friends)
            People.Dress(figure, GetOutfit(figure.Name == onPodium.ToString() ? nameof(AgentId.VANGUARD) : figure.Name), detail: People.NearEye);
    }

    /// <summary>The look of the agent's selected outfit. If the player does not own the agent, this is the default outfit.</summary>
    static string GetOutfit(string agent) =>
        ItemController.Instance?.inventory.data.agents?.Find(owned => owned.agentId.ToString() == agent)?.GetSkinData()?.look ?? agent;

    public void Celebrate(bool isGlad)
    {
        foreach (var (figure, pose) in friends)
        {
            (figure.Clip, figure.ClipShare) = (isGlad ? "Cheer" : pose, 1);
            figure.Get<RepeatsClip>()!.IsEnabled = isGlad;
        }
        SceneReferences.PodiumAgent?.GetAnimator()?.CrossFade(isGlad ? "Victory" : "Idle", 0.2f, layer: 0);
    }
}
