/*
 * Grants one unit of DefinitionConst.soft per call through a shared command, whichever cookie is
 * named, since the definition only reaches the log.
 */
namespace MasterServer;

public sealed class ManagerMasterMetaCookies(IPlayerRequestExecute requests) : IManagerMasterMetaCookies
{
    public void GetCookie(int playerId, string definitionCookie)
    {
        LoggerCookies.LogDebug($"Open player:{playerId} cookie:{definitionCookie} ");
        requests.RequestExecuteSharedCommand(
            playerId,
            WireNames.CmdClientGetCookie,
            new SharedArgsPlayerBoxItems { Items = { [DefinitionConst.soft] = 1 } }
        );
    }
}
