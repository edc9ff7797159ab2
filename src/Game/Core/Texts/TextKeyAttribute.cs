namespace Game;

/// <summary>The key of a text that must exist.</summary>
public sealed class TextKeyAttribute : ContentRuleAttribute
{
    public override string? FaultOf(ContentSection value) => GameTexts.Has(value.ToString()) ? null : $"There is no text {value}.";
}
