namespace Game;

/// <summary>The field must be empty or hold the name of an existing model.</summary>
public sealed class LookAttribute : ContentRuleAttribute
{
    public override string? FaultOf(ContentSection value) =>
        value.ToString() is "" || GameModels.All.Has(value.ToString()) ? null : $"There is no model {value}.";
}
