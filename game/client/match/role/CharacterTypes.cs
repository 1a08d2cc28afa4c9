namespace Game.Match;

static class CharacterTypes
{
    /// <param name="asker">Is named in the error for a character of no known type.</param>
    public static CharacterType GetCharacterType(this IDefinitionHolder definitions, object asker, ModelCharacter character)
    {
        var types = (DefinitionCharacterTypeInfo)definitions[Constants.Definitions.DEF_CHARACTER_TYPE_INFO];
        return types.Data.Find(row => row.DefinitionID == character.DefinitionID)?.Type
            ?? throw new InvalidOperationException(
                $"{asker}:{nameof(GetCharacterType)}. not found character type: {character.DefinitionID}"
            );
    }
}
