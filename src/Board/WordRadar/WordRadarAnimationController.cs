namespace Lexaloo.Board;

/// <summary>Lights the squares where tiles can go.</summary>
public sealed class WordRadarAnimationController : SquareLights, IEventSubscriber<WordRadarVisibilityChangedEvent>
{
    private EventHandle<WordRadarVisibilityChangedEvent>? _visibilityChanged;

    public void OnEvent(WordRadarVisibilityChangedEvent eventData)
    {
        if (eventData.WordRadarModel is { } radar)
            Show(
                from square in radar.Data.Index()
                where square.Item != WordRadarTileStatus.Disabled
                select (
                    square.Index,
                    !eventData.IsPlus ? TileColorStatus.WordRadar
                    : square.Item == WordRadarTileStatus.EnabledPlus ? TileColorStatus.WordRadarPlusDark
                    : TileColorStatus.WordRadarPlusLight
                )
            );
        else
            Hide();
    }

    protected override void SetStatus(BoardTileViewModel square, TileColorStatus status) =>
        square.SetWordRadarStatus(status);

    protected override void OnCreated()
    {
        base.OnCreated();
        GameEventBus.Instance.Subscribe(this, ref _visibilityChanged);
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _visibilityChanged);
        base.OnDestroyed();
    }
}
