namespace Engine;

/// <summary>Sets how visible an element and all elements inside it are, and whether they answer the pointer.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>0 is invisible. An invisible group still answers the pointer.</summary>
    public float Alpha = 1;

    public bool Interactable = true;

    /// <summary>If false, the pointer reaches the elements behind this group.</summary>
    public bool BlocksPointer = true;

    /// <summary>If true, the parents' groups do not affect this group.</summary>
    public bool IgnoresParents;

    /// <summary>Whether all groups that affect the object are <see cref="Interactable"/>.</summary>
    public static bool AllowUse(SceneObject target)
    {
        for (var at = target; at != null; at = at.Parent)
        {
            if (at.Get<CanvasGroup>() is not { IsEnabled: true } group) continue;
            if (!group.Interactable) return false;
            if (group.IgnoresParents) return true;
        }
        return true;
    }

    /// <summary>Multiplies the alphas of all groups that affect the object.</summary>
    public static float AlphaOf(SceneObject target)
    {
        var alpha = 1f;
        for (var at = target; at != null; at = at.Parent)
        {
            if (at.Get<CanvasGroup>() is not { IsEnabled: true } group) continue;
            alpha *= group.Alpha;
            if (group.IgnoresParents) break;
        }
        return alpha;
    }
}
