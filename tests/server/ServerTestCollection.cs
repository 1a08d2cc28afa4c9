namespace Tests.Servers;

/// <summary>
/// A running server writes the log records of the whole process to its files, so these tests run when no others do. <c>./test</c> gives
/// them a process of their own.
/// </summary>
[CollectionDefinition(Name, DisableParallelization = true)]
public class ServerTestCollection
{
    public const string Name = "Servers";
}
