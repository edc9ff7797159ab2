namespace Engine;

/// <summary>Fades an element with all its children, or makes them ignore the pointer.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>The opacity of the element and its children, from 0 to 1. Even at 0 they answer the pointer.</summary>
    public float Alpha = 1;

    public bool Interactable = true;

    /// <summary>If false, the pointer reaches the elements behind.</summary>
    public bool BlocksPointer = true;

    public bool IgnoresParents;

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
