using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lexaloo.Ui;

namespace Lexaloo.Board;

/// <summary>The hint that no tile can lie on a blocked square.</summary>
public sealed class BlockerTileFtueTooltipViewModel : ViewModelBase, IEventSubscriber<BlockerTileFtueEvent>
{
    private EventHandle<BlockerTileFtueEvent>? _blocked;

    public TooltipData BlockerTooltipAction { get; private set; } = TooltipData.Hide;

    public void OnEvent(BlockerTileFtueEvent eventData)
    {
        BlockerTooltipAction = TooltipData.Show;
        NotifyPropertyChanged(nameof(BlockerTooltipAction));
    }

    protected override void HandleModelRootReady()
    {
        GameEventBus.Instance.Subscribe(this, ref _blocked);
        Initialize();
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _blocked);
        base.OnDestroyed();
    }
}
