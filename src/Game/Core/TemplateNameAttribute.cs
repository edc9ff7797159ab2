namespace Game;

/// <summary>The name of a template that must exist, or an empty text for none.</summary>
public sealed class TemplateNameAttribute : ContentRuleAttribute
{
    public override string? FaultOf(ContentSection value) =>
        value.ToString() is "" || ContentLibrary.Game.TemplateNames.Contains(value.ToString()) ? null : $"There is no template {value}.";
}
