using MasterServer;

namespace Game.Match;

/// <summary>Adds the bot nearest to a rating that the master link does not list yet.</summary>
public class CmdCreateBot : CmdConsoleBattleBase
{
    public TeamNumber teamNumber;
    public int MMR;

    public void Execute(IManagerPeerToMasterLinker linker, World world)
    {
        if (DefinitionBotsBalance.Load(world.Host).FindNearest(MMR, linker.BotsMatchMembers.ContainsKey) is { } bot)
            linker.OnReceiveBotMatchMember.Dispatch(
                this,
                new()
                {
                    ID = bot.id,
                    MMR = MMR,
                    Team = teamNumber,
                    BotState = bot,
                }
            );
    }
}
