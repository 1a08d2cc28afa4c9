namespace MasterServer;

/// <summary>A statement text that both databases understand, with the values of its named parameters.</summary>
public sealed record SqlStatement(string Text, params (string Name, object Value)[] Parameters);
