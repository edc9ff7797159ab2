using System.Text.Json;

namespace Engine;

/// <summary>A rule for the value of a field, or for each value of a list. A test finds values that break the rule.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class ContentRuleAttribute : Attribute
{
    public abstract string? FaultOf(ContentSection value);

    internal virtual IEnumerable<ContentProblem> Check(ContentSection said) =>
        from value in said.Kind == JsonValueKind.Array ? said.Items : [said]
        let fault = value.Kind == JsonValueKind.Null ? null : FaultOf(value)
        where fault != null
        select new ContentProblem(value.File, value.Line, fault);
}

public sealed class AtLeastAttribute(double least) : ContentRuleAttribute
{
    public override string? FaultOf(ContentSection value) => value.Value.GetDouble() < least ? $"At least {least} was expected, not {value}." : null;
}

public sealed class OneOfAttribute(params object[] known) : ContentRuleAttribute
{
    public override string? FaultOf(ContentSection value) =>
        known.Any(one => one.ToString() == value.ToString()) ? null : $"{string.Join(" or ", known)} was expected, not {value}.";
}

/// <summary>The list must have exactly this many values.</summary>
public sealed class CountAttribute(int count) : ContentRuleAttribute
{
    public override string? FaultOf(ContentSection value) =>
        value.Value.GetArrayLength() != count ? $"{count} values were expected, not {value.Value.GetArrayLength()}." : null;

    internal override IEnumerable<ContentProblem> Check(ContentSection said) => FaultOf(said) is { } fault ? [new(said.File, said.Line, fault)] : [];
}
