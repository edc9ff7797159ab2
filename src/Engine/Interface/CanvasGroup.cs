namespace Engine;

/// <summary>Sets how visible an element and all elements below it are, and whether they answer the pointer.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>0 is invisible. An invisible group still answers the pointer.</summary>
    public float Alpha = 1;

    public bool Interactable = true;

    /// <summary>Whether the elements inside keep the pointer from elements under them.</summary>
    public bool BlocksPointer = true;

    /// <summary>The groups above have no effect on this group.</summary>
    public bool IgnoresParents;

    /// <summary>Whether all groups around an object let its controls be used.</summary>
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

    /// <summary>The alpha of an object, with all groups around it.</summary>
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
