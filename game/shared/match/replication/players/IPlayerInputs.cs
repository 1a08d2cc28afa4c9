namespace Game.Match;

/// <summary>The inputs of a battle's players, by account. One is added when its player joins and stays while the player is away.</summary>
public interface IPlayerInputs
{
    NotifierDictionary<int, ModelPlayerInput> Inputs { get; }
}
