using Xunit.Abstractions;

namespace Tests.EngineLayer;

/// <summary>Tests that need the window stand in this collection: then they run one after another.</summary>
[CollectionDefinition(Name)]
public sealed class WindowTests : ICollectionFixture<TestWindow>
{
    public const string Name = "Window";
}

/// <summary>The pictures take longest and wait for each other: begun last, they would keep all others waiting for the end.</summary>
public sealed class WindowFirst : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections) =>
        testCollections.OrderByDescending(collection => collection.DisplayName == WindowTests.Name);
}
