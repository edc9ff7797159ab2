namespace Game;

/// <summary>The field holds the name of an existing template, or nothing.</summary>
public sealed class TemplateNameAttribute : ContentRuleAttribute
{
    public override string? FaultOf(ContentSection value) =>
        value.ToString() is "" || ContentLibrary.Game.TemplateNames.Contains(value.ToString()) ? null : $"There is no template {value}.";
}
