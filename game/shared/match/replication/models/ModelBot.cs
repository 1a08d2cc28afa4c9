namespace Game.Match;

/// <summary>Bots are entities like others, but have nothing to replicate.</summary>
public sealed class ModelBot : ModelNetworkBase;
