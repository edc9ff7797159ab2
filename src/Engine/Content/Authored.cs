using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>Puts authored numbers into a tree that is being built.</summary>
public static class Authored
{
    /// <summary>A section of the record named after a component sets that component's public fields.</summary>
    public static void Fill(SceneObject root, JObject record)
    {
        foreach (var component in root.AllInChildren<Component>(inactiveToo: true))
            if (record[component.GetType().Name] is JObject section)
                Fill(component, section);
    }

    /// <summary>The section's members set the public fields of the same names.</summary>
    public static void Fill(object target, JObject section) => ContentJson.FillLater(target, section);
}
