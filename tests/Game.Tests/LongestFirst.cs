using Game.Tests;
using Game.Tests.Growth;
using Game.Tests.Online;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer(typeof(LongestFirst))]

namespace Game.Tests;

/// <summary>Starts the longest test classes first, so that at the end no core waits for them. The others come in random order.</summary>
public sealed class LongestFirst : ITestCollectionOrderer
{
    static readonly string[] longest =
    [
        typeof(GrowthTests).FullName!, typeof(RandomTrialsTests).FullName!, typeof(WrongClockTests).FullName!,
        typeof(StageTests).FullName!, typeof(PromiseTests).FullName!,
    ];

    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> testCollections) where T : ITestCollection =>
        [.. DefaultTestCollectionOrderer.Instance.OrderTestCollections(testCollections)
            .OrderByDescending(static collection => Array.Exists(longest, collection.TestCollectionDisplayName.Contains))];
}
