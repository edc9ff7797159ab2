namespace Engine;

/// <summary>What the value of a field must be besides its type; of a list, each value. Only a check asks for it, not the running game.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class ContentRuleAttribute : Attribute
{
    /// <summary>What is wrong; none when the value is right.</summary>
    public abstract string? FaultOf(ContentSection value);
}

/// <summary>A smaller number makes no sense.</summary>
public sealed class AtLeastAttribute(double least) : ContentRuleAttribute
{
    public override string? FaultOf(ContentSection value) => value.Value.GetDouble() < least ? $"At least {least} was expected, not {value}." : null;
}
