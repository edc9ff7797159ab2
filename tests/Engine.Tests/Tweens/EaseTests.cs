/*
 * Tests the easing curves as functions of time and as text: reflection walks the named ones,
 * chosen points are compared after a round trip through JSON, and a default or unknown ease is
 * covered apart.
 */
using System.Reflection;
using Newtonsoft.Json;

namespace Engine.Tests;

public sealed class EaseTests
{
    [Fact]
    public void EveryEaseLeadsFromZeroToOneAndIsFoundByItsName()
    {
        var eases = typeof(Ease).GetFields(BindingFlags.Public | BindingFlags.Static);
        // The number guards the loop below: a curve added or dropped as a public static field must
        // be matched here.
        Assert.Equal(31, eases.Length);
        foreach (var field in eases)
        {
            var ease = (Ease)field.GetValue(null)!;
            Assert.Equal((0, 1), (ease.Evaluate(0, 0.4f), ease.Evaluate(1, 0.4f)));
            Assert.Equal(0, ease.Evaluate(0.0001f, 0.4f), 0.02f);        // no leap at the ends
            Assert.Equal(1, ease.Evaluate(0.9999f, 0.4f), 0.02f);
            if (field.Name.StartsWith("InOut", StringComparison.Ordinal)) Assert.Equal(0.5f, ease.Evaluate(0.5f), 0.001f);
            Assert.Equal(field.Name, ease.ToString());
            Assert.Equal(ease, Ease.Parse(field.Name));
        }
    }

    [Theory]
    [InlineData("OutQuad", 0.5f, 0.75f)]
    [InlineData("InSine", 0.5f, 0.29289f)]
    [InlineData("InOutCubic", 0.25f, 0.0625f)]
    [InlineData("OutExpo", 0.5f, 0.96875f)]
    [InlineData("OutBack", 0.5f, 1.0877f)]
    [InlineData("OutBack(2)", 0.5f, 1.125f)]
    [InlineData("OutBounce", 0.5f, 0.765625f)]
    [InlineData("OutElastic(1, 0.65)", 0.1625f, 1)]       // here the value reaches 1 for the first time
    [InlineData("OutElastic(1, 0.65)", 0.325f, 1.1051f)]
    public void AnEaseIsReadFromItsTextAndWrittenAsTheSameText(string name, float time, float expected)
    {
        var ease = JsonConvert.DeserializeObject<Ease>($"\"{name}\"");
        // OutQuad at 0.5 gives 1 - 0.5 * 0.5 = 0.75, and InOutCubic at 0.25 gives 4 * 0.25 * 0.25
        // * 0.25 = 0.0625.
        Assert.Equal(expected, ease.Evaluate(time), 0.0001f);
        // The outer read strips the JSON quotes, so the bare name is compared, with its arguments
        // if it has any.
        Assert.Equal(name, JsonConvert.DeserializeObject<string>(JsonConvert.SerializeObject(ease)));
    }

    [Fact]
    public void TheDefaultEaseIsOutQuadAndAnUnknownNameIsRefused()
    {
        Assert.Equal(Ease.OutQuad, default);
        Assert.Throws<FormatException>(() => Ease.Parse("Sideways"));
    }
}
