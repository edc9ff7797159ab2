using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>In a record a clip is the list of its tones, or one line when it has one.</summary>
public sealed class AudioClipReader : JsonConverter<AudioClip>
{
    public override bool CanWrite => false;

    public override AudioClip? ReadJson(JsonReader reader, Type type, AudioClip? existing, bool hasExisting, JsonSerializer serializer)
    {
        var path = reader.Path;
        var value = JToken.Load(reader);
        if (value.Type == JTokenType.Null) return null;
        var recipe = new SoundRecipe(value is JArray lines ? lines.Select(line => line.Value<string>()!) : [value.Value<string>()!]);
        return new(path, recipe.Seconds, recipe.Make);
    }

    public override void WriteJson(JsonWriter writer, AudioClip? value, JsonSerializer serializer) => throw new NotSupportedException();
}
