namespace Game;

// Reads the lists that the configuration stores as JSON texts. An invalid text causes a warning, but no exception.
public static partial class Utils
{
    /// <summary>Reads [1,2,3] or {"array":[1,2,3]}.</summary>
    public sealed class JsonWrap<T>
    {
        public T[]? array;

        public static T[] FromJson(string? json, string? defaultValue = null)
        {
            try
            {
                return Read(json);
            }
            catch (Exception error)
            {
                WarnOfTable(json, defaultValue, error);
                return string.IsNullOrEmpty(defaultValue) ? [] : FromJson(defaultValue);
            }
        }

        internal static T[] Read(string? json) => Array.FindAll(
            (json.AsSpan().TrimStart().StartsWith("{") ? PlainJson.Read<JsonWrap<T>>(json)?.array : PlainJson.ReadTable<T[]>(json)) ?? [],
            static entry => entry is not null);
    }

    /// <summary>Reads [[1,2],[3]]. No inner list may be empty.</summary>
    public sealed class JsonWrap2<T>
    {
        /// <summary>
        /// Reads a JSON list of lists. If the text has a mistake, the default is read instead.
        /// Without a default, only the lists before the mistake are returned.
        /// </summary>
        public static T[][] FromJson(string? json, string? defaultValue = null)
        {
            var lists = new List<T[]>();
            try
            {
                Read(json ?? "", lists);
            }
            catch (Exception error)
            {
                WarnOfTable(json, defaultValue, error);
                if (!string.IsNullOrEmpty(defaultValue)) return FromJson(defaultValue);
            }
            return [.. lists];
        }

        static void Read(string json, List<T[]> lists)
        {
            var (first, last) = (json.IndexOf('[', StringComparison.Ordinal), json.LastIndexOf(']'));
            if (first < 0 || last < first) throw new FormatException("Bad Parse");
            var inner = json[(first + 1)..last];
            for (var end = 0; ; end++)
            {
                var start = inner.IndexOf('[', end);
                if (start < 0) break;
                end = inner.IndexOf(']', start);
                if (end < 0) throw new FormatException("Bad Parse");
                var list = JsonWrap<T>.Read(inner[start..(end + 1)]);
                if (list.Length == 0) throw new FormatException("BAD PARSE");
                lists.Add(list);
            }
            if (lists.Count == 0) throw new FormatException("Bad Parse");
        }
    }

    static void WarnOfTable(string? json, string? defaultValue, Exception error) =>
        Log.Warning($"Failed To parse {json}, with default {defaultValue}\nEXCEPTION:\n{error.Message}");
}
