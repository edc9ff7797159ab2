/*
 * Reads the sound records, the music and the two catalogues from disk when each is first needed,
 * and keeps them for the rest of the run. ReadEffects resolves inheritance between the JSON
 * records before ReadEffect builds the objects. Catalogue then fills the slots of Sounds or
 * MenuSounds through Effect, so reading a catalogue also reads all effects. Lookups use the file
 * name without its extension.
 */
using System.Reflection;
using Newtonsoft.Json.Linq;

namespace Game;

/// <summary>All sounds and music of the game, read once from `content/sounds/` and `content/music/`.</summary>
public static class SoundLibrary
{
    static readonly string folder = Path.Combine(AppContext.BaseDirectory, "content");
    /// <summary>
    /// Lazy runs the reader once, even if several threads ask together. It also keeps an exception,
    /// so after one bad file each later access fails in the same way.
    /// </summary>
    static readonly Lazy<Dictionary<string, SoundEffect>> effects = new(ReadEffects);
    static readonly Lazy<Dictionary<string, Score>> music = new(() => Directory.GetFiles(Path.Combine(folder, "music"), "*.txt")
        .ToDictionary(file => Path.GetFileNameWithoutExtension(file)!, file => new Score(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file))));
    static readonly Lazy<Sounds> sounds = new(() => Catalogue<Sounds>());
    static readonly Lazy<MenuSounds> menuSounds = new(() => Catalogue<MenuSounds>());

    public static Sounds Sounds => sounds.Value;

    public static MenuSounds MenuSounds => menuSounds.Value;

    public static IReadOnlyCollection<SoundEffect> Effects => effects.Value.Values;

    public static IReadOnlyCollection<Score> AllMusic => music.Value.Values;

    /// <summary>
    /// For names that must exist: an unknown one throws, while Find returns null.
    /// </summary>
    public static SoundEffect Effect(string name) => Find(name) ?? throw new KeyNotFoundException($"There is no sound {name}.");

    public static SoundEffect? Find(string name) => effects.Value.GetValueOrDefault(name);

    public static Score Music(string name) =>
        music.Value.TryGetValue(name, out var score) ? score : throw new KeyNotFoundException($"There is no music {name}.");

    /// <summary>Makes all sounds behind the running game, so that none comes late: first the short ones, then the music.</summary>
    public static void MakeInBackground()
    {
        // The files themselves are read here on the calling thread, if nothing has asked for them
        // before; only the making of the clips is passed on.
        foreach (var clip in Effects.SelectMany(effect => effect.clips)) clip.MakeInBackground();
        foreach (var score in AllMusic)
        {
            score.Quiet.MakeInBackground();
            score.Fight?.MakeInBackground();
        }
    }

    static Dictionary<string, SoundEffect> ReadEffects()
    {
        var records = Directory.GetFiles(Path.Combine(folder, "sounds"), "*.json")
            .ToDictionary(file => Path.GetFileNameWithoutExtension(file)!, file => JObject.Parse(File.ReadAllText(file)));
        return records.Keys.ToDictionary(name => name, name => ReadEffect(name, Whole(records[name])));

        // Follows the parents up to a record without "inherits", then lays each child over its
        // parent. The parent must exist, and the chain must not form a circle, or the recursion
        // would not end.
        JObject Whole(JObject record)
        {
            if (record["inherits"]?.Value<string>() is not { } parent) return record;
            // The copy keeps the parent's record unchanged for its other children.
            var whole = (JObject)Whole(records[parent]).DeepClone();
            // Arrays are replaced, not joined: a parent with clips a and b and a child with clip c
            // give only c.
            whole.Merge(record, new() { MergeArrayHandling = MergeArrayHandling.Replace });
            return whole;
        }
    }

    static SoundEffect ReadEffect(string name, JObject record)
    {
        // An effect that others make room for says so.
        SoundEffect effect = record.ContainsKey(nameof(CustomSoundEffect.makeSpaceForIt)) ? new CustomSoundEffect() : new SoundEffect();
        Authored.Fill(effect, record);
        // Set after Fill, so that the file name wins over a name in the record.
        effect.name = name;
        return effect;
    }

    /// <summary>A catalogue's record names an effect for each slot, or several for a group.</summary>
    static T Catalogue<T>() where T : new()
    {
        var catalogue = new T();
        var record = JObject.Parse(File.ReadAllText(Path.Combine(folder, "catalogues", $"{typeof(T).Name}.json")));
        foreach (var (slot, value) in record)
        {
            var field = typeof(T).GetField(slot, BindingFlags.Public | BindingFlags.Instance)
                ?? throw new InvalidDataException($"{typeof(T).Name}.json: there is no slot {slot}.");
            // An array becomes a SoundGroup and a single name an effect, so the JSON form must fit
            // the field's type, or SetValue throws.
            field.SetValue(catalogue, value is JArray names
                ? new SoundGroup { soundEffects = [.. names.Select(name => Effect(name.Value<string>()!))] }
                : Effect(value!.Value<string>()!));
        }
        return catalogue;
    }
}
