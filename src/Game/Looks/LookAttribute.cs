namespace Game;

/// <summary>Marks a field that names a model. The model must exist; an empty name stands for none.</summary>
public sealed class LookAttribute : ContentRuleAttribute
{
    public override string? FaultOf(ContentSection value) =>
        value.ToString() is "" || GameModels.All.Has(value.ToString()) ? null : $"There is no model {value}.";
}
