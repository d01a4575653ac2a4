namespace Lexaloo.Board;

/// <summary>Explains blocked squares, once, to whoever lays a tile on one.</summary>
public sealed class BlockerTilesUIManager : InjectableBaseWithModel<BlockerTilesUIManager.SavedModel>
{
    public BlockerTilesUIManager() => Init();

    public void HearOfBlockedTile()
    {
        if (Model.HasSeenHint)
            return;
        Model.HasSeenHint = true;
        Save();
        GameEventBus.Instance.Dispatch(new BlockerTileFtueEvent());
    }

    public sealed class SavedModel
    {
        [Explained]
        public bool HasSeenHint { get; set; }
    }
}
