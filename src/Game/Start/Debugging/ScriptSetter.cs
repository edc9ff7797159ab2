using System.Reflection;

namespace Game;

/// <summary>Writes all components of its object and their values into the log.</summary>
[AddOn]
public sealed class ScriptSetter : Component
{
    protected override void Started()
    {
        foreach (var component in Object.Components)
        {
            Log.Info($"Comp {component}, name: {Name}");
            foreach (var property in component.GetType().GetProperties(BindingFlags.Public | BindingFlags.Instance)) Tell(property, component);
        }
    }

    void Tell(PropertyInfo property, Component component)
    {
        object? value;
        try
        {
            value = property.GetValue(component);
        }
        catch (TargetInvocationException)
        {
            return; // Some properties can't always be read.
        }
        Log.Info($"Component:  {Name}        Var Name:  {property.Name}         Type:  {property.PropertyType}       Value:  {value}\n");
    }
}
