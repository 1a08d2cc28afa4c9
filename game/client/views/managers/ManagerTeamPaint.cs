/*
 * Follows the main player's team and repaints both team paints on the scene's roots when it
 * changes. GetUnionType turns each base's team into a side as the player sees it, and the config
 * gives the colour of that side.
 */
using Client.Views;
using Game.Utilities;

namespace Game.Views;

/// <summary>Colours the paint of the two bases by side: the player's own blue, the other orange.</summary>
public class ManagerTeamPaint(World world, ManagerViewCharacters characters, ClientViewConfig config) : IInitializable, IDisposable
{
    readonly SubscribeAggregator _subscribeAggregator = new();

    public void Initialize() => _subscribeAggregator.Follow(characters.MainPlayerTeam, HandleChangeTeam);

    public void Dispose() => _subscribeAggregator.Unsubscribe();

    void HandleChangeTeam(TeamNumber team)
    {
        // Without a team there is no side to compare with, so the paint stays as it is.
        if (team == TeamNumber.Default)
            return;
        foreach (var root in world.Scene.Roots)
        {
            root.Object.Paint("team_first", config.GetTeamColor(Utils.Match.GetUnionType(team, TeamNumber.First)));
            root.Object.Paint("team_second", config.GetTeamColor(Utils.Match.GetUnionType(team, TeamNumber.Second)));
        }
    }
}
