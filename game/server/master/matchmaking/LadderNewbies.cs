namespace MasterServer;

/// <summary>The ladder for new players: a small team fight with strong bots beside them and weak bots against them.</summary>
public sealed class LadderNewbies(Container container) : LadderBase(container)
{
    protected override DefinitionLadder CreateDefinition() => new DefinitionPatternNewbies();

    protected override LadderMatch CreateMatch(
        Container container,
        DefinitionLadder definition,
        IPlayersFilter filter,
        ModelPeerGame server
    ) => container.Make<LadderMatchNewbies>(definition, filter, server);
}
