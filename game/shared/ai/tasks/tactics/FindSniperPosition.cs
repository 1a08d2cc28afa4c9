/*
 * Scores spots by how many living enemies' heads can be seen from eye height above them, and turns
 * the winner into a defend task. The best spot and its count are fields that Examine updates, so
 * FindSpot has to reset them before each search. The number of variants limits both the nearest
 * and the random round, and with it the count of visibility checks.
 */
namespace Game.Match;

/// <summary>
/// Makes a task of the sniper spot that sees the most living enemies. It examines the nearest few spots and, if they see nobody, a
/// few random ones of the rest; it fails if those see nobody either.
/// </summary>
public sealed class FindSniperPosition(
    Parameter<TacticsTaskModel?> tacticTask,
    Parameter<int> variantsForFrame,
    Parameter<Vector3> sniperPosition
) : SpotSearchAction
{
    const float Radius = 2;
    const float EyeHeight = 1.5f;

    readonly HashSet<int> _drawn = [];
    Transform? _best;
    int _bestCount;

    protected override void Execute()
    {
        if (Agent.TacticsCenter is { } center && FindSpot() is { } spot)
        {
            sniperPosition.Value = spot.Position;
            tacticTask.Value = center.CreateDefendTask(spot.Position, Radius);
            End(true);
        }
        else
            End(false);
    }

    Transform? FindSpot()
    {
        var spots = Agent.Resolve<ManagerSnipersPositions>().SnipersPositions;
        var variants = variantsForFrame.Value;
        _best = null;
        _bestCount = 0;
        SortNearestFirst(spots);
        for (var i = 0; i < Math.Min(spots.Count, variants); i++)
            Examine(spots[i]);
        // A spot is kept only if it sees somebody, so a best spot here means that the random round
        // is not needed.
        if (_best is not null || spots.Count == 0)
            return _best;
        _drawn.Clear();
        for (var i = 0; i < variants; i++)
        {
            var index = Random.Int(Math.Min(variants, spots.Count) - 1, spots.Count);
            // A repeated index is skipped and not drawn again, so fewer spots than the limit may
            // be examined.
            if (_drawn.Add(index))
                Examine(spots[index]);
        }
        return _best;
    }

    void Examine(Transform spot)
    {
        var eye = spot.Position + Vector3.UnitY * EyeHeight;
        var count = 0;
        foreach (var (_, other) in Agent.Resolve<ManagerControllerCharacters>().Controllers)
            if (
                other.Model.IsAlive
                && Agent.RelationTo(other.Model.Team.Value) == UnionType.Enemy
                && Visibility.CheckVisibleCharacterFromPosition(eye, other.CharacterSceneObjectsSettings.Head.Transform.Position)
            )
                count++;
        // On equal counts the nearer spot wins, which matters for the random round, where spots
        // come in no order. The null check keeps a spot with a count of zero from tying with the
        // initial zero.
        if (count > _bestCount || (count == _bestCount && _best is not null && DistanceSquaredTo(spot) < DistanceSquaredTo(_best)))
        {
            _best = spot;
            _bestCount = count;
        }
    }
}
