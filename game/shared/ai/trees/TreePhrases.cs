using static Game.Match.AiKeys;

namespace Game.Match;

/// <summary>Short forms for combinations of nodes that the bots' trees use often.</summary>
static class TreePhrases
{
    /// <summary>Succeeds however the node ends.</summary>
    public static Node Try(Node node) => new Selector(node, new Wait(0f, 0f));

    /// <summary>Runs the node again and again until it succeeds.</summary>
    public static Node Until(Node node) => new Invert(new AbortWhen(node, new Wait(float.MaxValue, float.MaxValue)));

    /// <summary>Interrupts the node and fails if it takes longer than the seconds.</summary>
    public static Node Within(float seconds, Node node) => new Race(node, new Invert(new Wait(seconds, seconds)));

    public static Node IsSet(VariableName flag) => new CheckEqual<bool>(flag, true);

    public static Node Is(VariableName character, StateCharacter state) =>
        new CheckCharacterState(character, new List<StateCharacter> { state });

    /// <summary>Whether the weapon in hand is of a type.</summary>
    public static Node Holds(Parameter<string> type) =>
        new Sequence(new UpdateSelfWeaponType(WeaponID, WeaponType), new CheckEqual<string>(WeaponType, type));
}
