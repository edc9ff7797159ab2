using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text.Json;

namespace Engine;

/// <summary>A JSON value that knows its file and line.</summary>
public sealed class ContentSection
{
    static readonly JsonDocumentOptions Form = new() { CommentHandling = JsonCommentHandling.Skip };

    readonly byte[] text;

    ContentSection(string file, byte[] text, JsonElement value) => (File, this.text, Value) = (file, text, value);

    /// <exception cref="ContentException">The text is no JSON.</exception>
    public static ContentSection Parse(string file, byte[] text)
    {
        try
        {
            var start = text.AsSpan().StartsWith("\uFEFF"u8) ? 3 : 0;
            return new(file, text, JsonDocument.Parse(text.AsMemory(start), Form).RootElement);
        }
        catch (JsonException fault)
        {
            throw new ContentException([new(file, (int)(fault.LineNumber ?? 0) + 1, fault.Message.Split(" LineNumber:")[0])]);
        }
    }

    public string File { get; }

    public JsonElement Value { get; }

    public JsonValueKind Kind => Value.ValueKind;

    /// <summary>The line of the file in which the value starts. The file's first line is 1.</summary>
    public int Line
    {
        get
        {
            ref var first = ref MemoryMarshal.GetArrayDataReference(text);
            var place = Unsafe.ByteOffset(ref first, ref MemoryMarshal.GetReference(JsonMarshal.GetRawUtf8Value(Value)));
            return text.AsSpan(0, (int)place).Count((byte)'\n') + 1;
        }
    }

    public IEnumerable<(string Name, ContentSection Value)> Members
    {
        get
        {
            foreach (var member in Value.EnumerateObject()) yield return (member.Name, new(File, text, member.Value));
        }
    }

    public IEnumerable<ContentSection> Items
    {
        get
        {
            foreach (var item in Value.EnumerateArray()) yield return new(File, text, item);
        }
    }

    /// <summary>The text of the member <paramref name="name"/>, or null if there is none.</summary>
    public string? Text(string name) =>
        Kind == JsonValueKind.Object && Value.TryGetProperty(name, out var said) && said.ValueKind == JsonValueKind.String ? said.GetString() : null;

    public override string ToString() => Kind == JsonValueKind.String ? Value.GetString()! : Value.GetRawText();
}
