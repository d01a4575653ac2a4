using Lexaloo.Common.Conditions;

namespace Lexaloo.Board;

/// <summary>What the rack and its tiles tell each other and the rest of the board screen.</summary>
public sealed class TileRackUIStateCoordinator : IEventSubscriber<GameBoardTilesRecalledEvent>, IDisposable
{
    private readonly ISoundSystem? _sounds;
    private readonly Observable<bool> _initialLoadComplete = new(false);
    private EventHandle<GameBoardTilesRecalledEvent>? _tilesRecalled;

    public TileRackUIStateCoordinator(ISoundSystem? sounds)
    {
        _sounds = sounds;
        GameEventBus.Instance.Subscribe(this, ref _tilesRecalled);
    }

    public MultiToggler<ReloadDisabler> CanReload { get; } = new(ReloadDisabler.UIState | ReloadDisabler.RackClean);

    /// <summary>No tile is on its way.</summary>
    public MultiToggler<TileAnimationDisabler> TileRackStable { get; } = new();

    /// <summary>The player has seen the tiles come.</summary>
    public IReadOnlyObservable<bool> InitialLoadComplete => _initialLoadComplete;

    /// <summary>The next tiles that come are heard.</summary>
    public bool ShouldQueueRackReloadAudio { get; set; } = true;

    public void MarkInitialRackLoadComplete() => _initialLoadComplete.Value = true;

    public void OnEvent(GameBoardTilesRecalledEvent eventData)
    {
        if (eventData is { IsLocalPlayerAction: true, NumTilesRecalled: > 0 and var count })
            _sounds?.OnAudioEvent(
                count switch
                {
                    <= 3 => "recallShort",
                    4 => "recallMedium",
                    _ => "recallLong",
                }
            );
    }

    public void Dispose() => GameEventBus.Instance.Unsubscribe(ref _tilesRecalled);
}
