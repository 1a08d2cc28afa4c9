namespace Game.Match;

/// <summary>A condition of a bot's tree.</summary>
public abstract class AiCondition : ConditionTask<AiAdapterBehaviourTree>;
