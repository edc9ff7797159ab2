/*
 * Checks the two JSON formats on one Record. StoredJson leaves out zeros and nulls, and when
 * reading gives missing fields zero or null, so the two directions belong together. PlainJson
 * writes zeros too and leaves missing fields at the values that the class gives them.
 */
using Newtonsoft.Json;

namespace Engine.Tests;

public class JsonTests
{
    /// <summary>
    /// PISTOL is 0 and so the default, which stored JSON leaves out; UNSET is -1.
    /// </summary>
    public enum Kind { UNSET = -1, PISTOL, SHOTGUN, SNIPER }

    public struct Range
    {
        public float min, max;
    }

    /// <summary>
    /// The names differ in case, underscore and digit to pin down the sort order. The fields factor
    /// and numbers start with values other than zero and null, which tells the two formats apart.
    /// </summary>
    public sealed class Record
    {
        public string? name;
        public int zebra;
        public int Zebra;
        public int apple_pie;
        public int applePie;
        public int apple2;
        public float factor = 1;
        public bool flag;
        public Kind kind;
        public long time;
        public Range range;
        public List<int>? numbers = [7];
        public Dictionary<string, int>? counts;
        public string? Shown => name == null ? null : name + "!";
        [NonSerialized] public int cache = 5;
    }

    [Fact]
    public void Stored_json_sorts_the_fields_and_leaves_out_zeros_and_nulls()
    {
        // A value is left out for being zero or null, not for being the initial one: factor is
        // written although 1 is its initial value.
        Assert.Equal("""{"factor":1.0,"numbers":[7]}""", StoredJson.Write(new Record()));
        // An empty string and an empty list are kept, while the factor of 0 disappears. Sorting
        // ignores case at first, puts the underscore before digits and digits before letters, and
        // places zebra before Zebra.
        var record = new Record
        {
            name = "", zebra = 1, Zebra = 2, apple_pie = 3, applePie = 4, apple2 = 5, factor = 0, kind = Kind.SNIPER,
            range = new() { max = 0.1f }, numbers = [], counts = new() { ["b"] = 1 },
        };
        Assert.Equal("""{"apple_pie":3,"apple2":5,"applePie":4,"counts":{"b":1},"kind":2,"name":"","numbers":[],"range":{"max":0.1}"""
            + ""","Shown":"!","zebra":1,"Zebra":2}""",
            StoredJson.Write(record));
    }

    [Fact]
    public void Fields_missing_in_a_stored_text_become_zero_or_null()
    {
        var record = StoredJson.Read<Record>("""
            {"zebra":3.0,"apple2":"5","apple_pie":67.5,"kind":2.0,"time":4.0,"name":"2020-01-01T00:00:00Z","unknown":[1]}
            """)!;
        // Numbers may come as text or with a fraction: "5" becomes 5, and 67.5 is rounded to 68.
        Assert.Equal((3, 5, 68, Kind.SNIPER, 4L), (record.zebra, record.apple2, record.apple_pie, record.kind, record.time));
        // The text looks like a date but must stay as it is; Json.NET by default recognises such
        // strings as dates.
        Assert.Equal("2020-01-01T00:00:00Z", record.name);
        // Zero and not the initial 1, because the writer leaves out a factor of 0 and a missing
        // field has to mean the same.
        Assert.Equal(0, record.factor);
        Assert.Null(record.numbers);
    }

    /// <summary>
    /// Failure may show as an exception or as null, which the test turns into one. The cases
    /// include a number too large for an int and a second value after the first.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"zebra\":")]
    [InlineData("{\"zebra\":1e20}")]
    [InlineData("{\"zebra\":1}{}")]
    [InlineData("[1]")]
    [InlineData("{\"numbers\":{}}")]
    public void A_damaged_text_gives_no_record(string text) =>
        Assert.ThrowsAny<JsonException>(() => StoredJson.Read<Record>(text) ?? throw new JsonException());

    [Fact]
    public void Plain_json_writes_all_fields_but_accepts_a_text_with_missing_fields()
    {
        Assert.Equal("""{"min":0.0,"max":2.0}""", PlainJson.Write(new Range { max = 2 }));
        var record = PlainJson.Read<Record>("""{"kind":1,"numbers":[1,2.5],"unknown":0}""")!;
        // Here the missing factor keeps its initial value of 1, unlike in stored JSON.
        Assert.Equal((1f, Kind.SHOTGUN), (record.factor, record.kind));
        Assert.Equal([1, 2], record.numbers!);
        Assert.DoesNotContain("Shown", PlainJson.Write(record));
        Assert.Null(PlainJson.Read<Record>(""));
        Assert.ThrowsAny<JsonException>(() => PlainJson.Read<Record>("[1]"));
    }
}
