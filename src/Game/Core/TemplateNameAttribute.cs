namespace Game;

/// <summary>Marks a field that names a template. The template must exist; an empty name stands for none.</summary>
public sealed class TemplateNameAttribute : ContentRuleAttribute
{
    public override string? FaultOf(ContentSection value) =>
        value.ToString() is "" || ContentLibrary.Game.TemplateNames.Contains(value.ToString()) ? null : $"There is no template {value}.";
}
