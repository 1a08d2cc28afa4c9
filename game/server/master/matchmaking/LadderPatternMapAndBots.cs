namespace MasterServer;

/// <summary>The standard ladder: five against five on rotating maps, filled up with bots that suit the opposing team.</summary>
public sealed class LadderPatternMapAndBots(Container container) : LadderBase(container)
{
    protected override DefinitionLadder CreateDefinition() => new DefinitionPatternMapAndBots();

    protected override LadderMatch CreateMatch(
        Container container,
        DefinitionLadder definition,
        IPlayersFilter filter,
        ModelPeerGame server
    ) => container.Make<LadderMatchMapAndBots>(definition, filter, server);
}
