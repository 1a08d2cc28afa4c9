using Client.Views;
using Core.EventSystem;
using Engine;
using EngineCore.Aggregators;
using Game.Match;
using Game.Utilities;

namespace Game.Views;

/// <summary>Colours the paint of the two bases by side: the player's own blue, the other orange.</summary>
public class ManagerTeamPaint(World world, ManagerViewCharacters characters, ClientViewConfig config) : IInitializable, IDisposable
{
    readonly SubscribeAggregator _subscribeAggregator = new();

    public void Initialize() => _subscribeAggregator.ListenEvent(characters.MainPlayerTeam, HandleChangeTeam, invokeAfterSubscribe: true);

    public void Dispose() => _subscribeAggregator.Unsubscribe();

    void HandleChangeTeam(object sender, GenericEventArg<TeamNumber> team)
    {
        if (team.Value == TeamNumber.Default)
            return;
        foreach (var root in world.Scene.Roots)
        {
            root.Object.Paint("team_first", config.GetTeamColor(Utils.Match.GetUnionType(team.Value, TeamNumber.First)));
            root.Object.Paint("team_second", config.GetTeamColor(Utils.Match.GetUnionType(team.Value, TeamNumber.Second)));
        }
    }
}
