using Xunit.Abstractions;

namespace Tests.EngineLayer;

/// <summary>The collection of all tests that need the window. They run one after another.</summary>
[CollectionDefinition(Name)]
public sealed class WindowTests : ICollectionFixture<TestWindow>
{
    public const string Name = "Window";
}

/// <summary>Starts the window tests first. They take longest and can't run in parallel, so starting them last would prolong the whole run.</summary>
public sealed class WindowFirst : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections) =>
        testCollections.OrderByDescending(collection => collection.DisplayName == WindowTests.Name);
}
