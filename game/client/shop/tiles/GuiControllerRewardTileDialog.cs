namespace Game.Client;

/// <summary>A board that opens without tiles. After a click it takes no other until a tile is reported open.</summary>
public class GuiControllerRewardTileDialog : GuiControllerElem
{
    public const string TilesKey = "tiles";

    Func<int, bool>? _openTile;
    bool _canSendRequestOpenTile = true;

    public GuiControllerComponentRewardTiles Tiles { get; private set; } = null!;

    /// <param name="openTile">Requests the opening of a tile and answers whether it was sent.</param>
    public void Start(Func<int, bool> openTile) => _openTile = openTile;

    public void HandleOpenRewardTile(int index)
    {
        _canSendRequestOpenTile = true;
        Tiles.ChangeTileState(index, isOpen: true, immediately: false);
    }

    protected override void CustomInit()
    {
        Tiles = ComponentContainer.RegisterComponent(TilesKey, new GuiControllerComponentRewardTiles());
        SubscribeAggregator.ListenEvent(Tiles.OnClickTile, (_, args) => HandleClickTile(args.value));
    }

    void HandleClickTile(int index)
    {
        if (_canSendRequestOpenTile && _openTile?.Invoke(index) == true)
            _canSendRequestOpenTile = false;
    }
}
