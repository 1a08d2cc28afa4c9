namespace Game.Match;

/// <summary>
/// A command of the battle console. Its public fields are its arguments, and it has one method Execute whose parameters are
/// resolved from the battle's container.
/// </summary>
public abstract class CmdConsoleBattleBase;
