/*
 * Opens a box by drawing its content on the master from the player's state and sending the result
 * to the player as a shared command.
 */
namespace MasterServer;

public sealed class ManagerMasterMetaV2Boxes(
    IPlayerRequestExecute requests,
    IDefinitionHolder definitions,
    IPlayerStates playerStates,
    World world
) : IManagerMasterMetaBoxes, IInitializable
{
    readonly ChestsRandomDropProvider _provider = new(definitions, world.Host.Random);

    public void Initialize() => _provider.Initialize();

    public void OpenBox(int playerId, string definitionBox, int boxCount)
    {
        LoggerBox.LogDebug($"Open player:{playerId} box:{definitionBox} ");
        // A box without a random rule is skipped without an error, because FillBoxContent would
        // throw on it.
        if (!_provider.IsCanHandle(definitionBox))
            return;
        var args = new SharedArgsPlayerBoxItems { BoxDefinitionId = definitionBox };
        _provider.FillBoxContent(definitionBox, playerStates.GetStateForBox(playerId), args);
        requests.RequestExecuteSharedCommand(playerId, WireNames.CmdClientOpenBox, args);
    }
}
