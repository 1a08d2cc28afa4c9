/*
 * Builds the models of numbered reward tiles and merges their clicks into one event. CreateTile
 * keeps a tile's two flags by index and registers the same objects in the tile's model, so what
 * ChangeTileState writes later reaches that model without a lookup in it.
 */
namespace Game.Client;

public class GuiControllerComponentRewardTiles : GuiControllerComponentBase<ModelComponentDictionary>
{
    public const string TileView = "tile";
    public const string ButtonKey = "button";
    public const string ImmediatelyKey = "immediately";
    public const string StateKey = "state";

    readonly SubscribeAggregator _subscriptions = new();
    readonly Dictionary<int, (ModelComponentBool Immediately, ModelComponentBool IsOpen)> _tiles = [];

    /// <summary>Carries the tile's number.</summary>
    public GameEvent<GameEventSimpleArg<int>> OnClickTile { get; } = new();

    public void CreateTile(int index)
    {
        var click = new ModelComponentClicked();
        _subscriptions.ListenEvent(click.OnEvent, (_, _) => OnClickTile.Dispatch(this, new(index)));
        // Add throws on an index that is already taken, so a number can be created once.
        _tiles.Add(index, (new(), new()));

        var tile = new ModelsComponentContainer();
        tile.SetViewName(TileView);
        tile.RegisterComponent(ButtonKey, click);
        tile.RegisterComponent(ImmediatelyKey, _tiles[index].Immediately);
        tile.RegisterComponent(StateKey, _tiles[index].IsOpen);
        Model.Elems.Add($"{index}", tile);
    }

    public void ChangeTileState(int index, bool isOpen, bool immediately)
    {
        // Throws for an index that CreateTile has not seen.
        _tiles[index].Immediately.Value.Value = immediately;
        _tiles[index].IsOpen.Value.Value = isOpen;
    }

    protected override void CustomUninit() => _subscriptions.Unsubscribe();
}
