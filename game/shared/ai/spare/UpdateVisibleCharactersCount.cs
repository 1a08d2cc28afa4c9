/*
 * Finds the observer's controller, then compares each character's relation to the observer's team
 * and casts the sight check only for those that match.
 */
using Game.Utilities;

namespace Game.Match;

/// <summary>Counts the characters of a relation whose heads somebody standing at a position would see.</summary>
public sealed class UpdateVisibleCharactersCount(
    Parameter<Vector3> fromPosition,
    Parameter<ID> fromCharacterID,
    Parameter<UnionType> unionType,
    Parameter<int> visibleCharactersCount
) : AiAction
{
    protected override void Execute()
    {
        var characters = Agent.Resolve<ManagerControllerCharacters>();
        if (!characters.TryGetController(fromCharacterID.Value, out var from))
        {
            // The count parameter keeps its earlier value here.
            End(false);
            return;
        }
        var visibility = Agent.Resolve<ManagerCheckVisibleServer>();
        var count = 0;
        foreach (var (_, other) in characters.Controllers)
        {
            var body = other.CharacterSceneObjectsSettings;
            // The other character's own pivot offset gives the eye height. With its root at (5, 0,
            // 5), its pivot at (5, 1.5, 5) and a position of (10, 0, 0), the eye is at (10, 1.5,
            // 0).
            var eye = fromPosition.Value + body.PivotShoot.Position - other.Root.Position;
            if (
                Utils.Match.GetUnionType(from.Model.Team.Value, other.Model.Team.Value) == unionType.Value
                && visibility.CheckVisibleCharacterFromPosition(eye, body.Head.Transform.Position)
            )
                count++;
        }
        visibleCharactersCount.Value = count;
        End(true);
    }
}
