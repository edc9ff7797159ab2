/*
 * Builds the layout of each screen listed in KnownScreen and looks for gaps in it: fields left
 * null, buttons without a call and text keys without a text. Faults are gathered in a list and
 * compared with an empty one at the end, so a single run names the faults of all listed screens.
 */
using System.Reflection;

namespace Game.Tests;

public sealed class ScreenTemplateTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    public void Dispose() => game.Dispose();

    [Fact]
    public void EveryLayoutFillsTheFieldsOfItsScreen()
    {
        var nullability = new NullabilityInfoContext();
        var missing = new List<string>();
        foreach (var known in KnownScreen.All)
        {
            var screen = known.Template.Build().Components.First(component => component.GetType() == known.Type);
            // Looks at public instance fields of reference types, leaving out those declared by
            // UIScreen. A null counts as missing unless the field's own annotation allows null, so
            // marking a field nullable exempts it.
            missing.AddRange(known.Type.GetFields()
                .Where(field => !field.IsStatic && !field.FieldType.IsValueType && field.DeclaringType != typeof(UIScreen))
                .Where(field => field.GetValue(screen) == null && nullability.Create(field).WriteState != NullabilityState.Nullable)
                .Select(field => $"{known.Type.Name}.{field.Name}"));
        }
        Assert.Empty(missing);
    }

    [Fact]
    public void EveryButtonDoesSomethingAndEveryTextKeyIsKnown()
    {
        var faults = new List<string>();
        foreach (var known in KnownScreen.All)
        {
            var screen = known.Template.Build();
            faults.AddRange(screen.AllInChildren<Button>(inactiveToo: true).Where(button => !button.HasCalls)
                .Select(button => $"{button} does nothing"));
            // A text with an underscore and no space is taken for a key that was not replaced:
            // "SHOP_TITLE" would be reported, "Shop title" would not.
            faults.AddRange(screen.AllInChildren<Label>(inactiveToo: true)
                .Where(label => label.Text.Contains('_') && !label.Text.Contains(' ')).Select(label => $"{label} finds no text for {label.Text}"));
        }
        Assert.Empty(faults);
    }
}
