namespace MasterServer;

/// <summary>The ladder for new players: a small team fight with strong bots beside them and weak bots against them.</summary>
public sealed class LadderNewbies(Container container) : LadderBase(container)
{
    protected override DefinitionLadder CreateDefinition() => new DefinitionPatternNewbies();

    protected override StateFillMatch CreateFillState(Container container, ModelLadder model) =>
        container.Make<StateAddNewbiesAndBots>(model);
}
