namespace Game;

/// <summary>The field holds the key of an existing text.</summary>
public sealed class TextKeyAttribute : ContentRuleAttribute
{
    public override string? FaultOf(ContentSection value) => GameTexts.Has(value.ToString()) ? null : $"There is no text {value}.";
}
