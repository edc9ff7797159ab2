namespace Game;

/// <summary>Finds texts by their keys. When added to an object with a label, it sets the label's text.</summary>
public sealed class LocalizedUIText : Component
{
    public string key = "";

    /// <summary>Returns the text of a key. The arguments replace "{1}", "{2}" and so on in the text.</summary>
    public static string GetString(string key, params ReadOnlySpan<object?> arguments) =>
        Corvane.getLocalizedString(key, arguments).Replace("\\n", "\n");

    protected override void Created()
    {
        if (Get<Label>() is { } label) label.Text = GetString(key);
        else Log.Error("No Text component attached!!");
    }
}
