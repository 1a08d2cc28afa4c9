/*
 * Starts a coroutine that announces one bot at a time through the master link, and weighs the
 * teams anew before each. It ends when the places are taken or no unused bot is left.
 */
using MasterServer;

namespace Game.Match;

/// <summary>Adds a bot to the smaller team every three seconds until the match is full. It counts the players and its own bots only.</summary>
public class CmdFillBots : CmdConsoleBattleBase
{
    const double SecondsBetweenBots = 3;

    public int MMR;

    public void Execute(
        GameInfo gameInfo,
        IManagerPeerToMasterLinker linker,
        ManagerPlayersBattle players,
        ICoroutineManager routines,
        World world
    ) => routines.StartCoroutine(Fill(DefinitionBotsBalance.Load(world.Host), gameInfo, linker, players));

    IEnumerator Fill(DefinitionBotsBalance balance, GameInfo gameInfo, IManagerPeerToMasterLinker linker, ManagerPlayersBattle players)
    {
        // Remembers the bots announced by this run, both to avoid choosing one twice and to count
        // them for their teams.
        Dictionary<int, TeamNumber> added = [];
        // With maxPlayers 5 there are 10 places, so 3 players leave room for 7 bots.
        while (players.IdPlayersMap.Count + added.Count < 2 * gameInfo.maxPlayers && balance.FindNearest(MMR, added.ContainsKey) is { } bot)
        {
            // A tie goes to the first team.
            var team = Count(TeamNumber.First) > Count(TeamNumber.Second) ? TeamNumber.Second : TeamNumber.First;
            added.Add(bot.id, team);
            linker.OnReceiveBotMatchMember.Dispatch(
                this,
                new()
                {
                    ID = bot.id,
                    MMR = bot.BaseMMR,
                    Team = team,
                    BotState = bot,
                }
            );
            // Players who join during the wait are counted in the next round.
            yield return new CoroutineSystemWaitForSeconds(SecondsBetweenBots);
        }

        int Count(TeamNumber team) =>
            linker.MatchMembers.Values.Count(member => member.Team == team) + added.Values.Count(own => own == team);
    }
}
