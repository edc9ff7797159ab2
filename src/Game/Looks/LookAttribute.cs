namespace Game;

/// <summary>The name of a model that must exist; an empty one is none.</summary>
public sealed class LookAttribute : ContentRuleAttribute
{
    public override string? FaultOf(ContentSection value) =>
        value.ToString() is "" || GameModels.All.Has(value.ToString()) ? null : $"There is no model {value}.";
}
