/*
 * Draws the content of a box through the calculator, with the box count from the rule, and writes
 * it into the command arguments. The rules are read once, at construction. Initialize has to run
 * before boxes are filled.
 */
namespace MasterServer;

/// <summary>Fills the boxes that have a <see cref="ChestShardfallRandom"/> rule.</summary>
sealed class ChestsRandomDropProvider(IDefinitionHolder definitions, RandomNumbers random)
{
    readonly ChestsDropCalculator _calculator = new(definitions, random);
    readonly Dictionary<string, ChestShardfallRandom> _boxes = definitions
        .HardGetAllComponents<ChestShardfallRandom>()
        .ToDictionary(box => box.Id, box => box.Component);

    public void Initialize() => _calculator.Initialize();

    public bool IsCanHandle(string definitionId) => _boxes.ContainsKey(definitionId);

    /// <summary>
    /// Call only if IsCanHandle is true, as the lookup throws for an unknown box.
    /// </summary>
    public void FillBoxContent(string boxDefinitionId, ModelPlayerState playerState, SharedArgsPlayerBoxItems args)
    {
        // Counts add up: 2 already listed and 3 drawn give 5.
        foreach (var (id, count) in _calculator.GetChestItems(_boxes[boxDefinitionId].boxCount, playerState))
            args.Items[id] = args.Items.GetValueOrDefault(id) + count;
        args.Lucky = playerState.lucky.Value;
        args.SkinLucky = playerState.skinLucky.Value;
    }
}
