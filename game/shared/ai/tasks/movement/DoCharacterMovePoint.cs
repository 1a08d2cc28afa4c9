using EngineCore.TaskSystem;

namespace Game.Match;

/// <summary>Walks a character to a point without a behaviour tree. Ends at once if there is no path.</summary>
public class DoCharacterMovePoint(ControllerCharacter character, Vector3 target) : BaseTask
{
    protected override IEnumerator Execute()
    {
        var path = new NavPath();
        character.Root.Object.World.Navigation.FindPath(character.Model.Position.Value, target, path);
        foreach (var corner in path.Corners.ToArray())
        {
            while (character.GetStepTowards(corner) is { } direction)
            {
                character.Walk(direction);
                yield return null;
            }
        }
        character.Stand();
    }
}
