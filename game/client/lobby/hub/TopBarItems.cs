namespace Client;

public static class TopBarItems
{
    /// <summary>Those of the top bar's items that the player owns, in the bar's order.</summary>
    public static List<ModelItem> GetTopBarItems(this IModelPlayerState player, IDefinitionHolder definitions) =>
        [.. ((DefinitionLobby)definitions[DefinitionLobby.Id]).topBarItems.Select(player.PlayerState.FindItem).OfType<ModelItem>()];
}
