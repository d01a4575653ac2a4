/*
 * Keeps a tooltip hidden until the event for a blocked square comes, then stores a shown one
 * before notifying, so that whoever reads the property on that notice gets the new value.
 */
namespace Lexaloo.Board;

/// <summary>The hint that no tile can lie on a blocked square.</summary>
public sealed class BlockerTileFtueTooltipViewModel : ViewModelBase, IEventSubscriber<BlockerTileFtueEvent>
{
    public TooltipData BlockerTooltipAction { get; private set; } = TooltipData.Hide;

    public void OnEvent(BlockerTileFtueEvent eventData)
    {
        BlockerTooltipAction = TooltipData.Show();
        NotifyPropertyChanged(nameof(BlockerTooltipAction));
    }

    protected override void HandleModelRootReady()
    {
        Events.Add<BlockerTileFtueEvent>(this);
        Initialize();
    }
}
