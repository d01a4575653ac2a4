/*
 * Shows the ticket count in the list of games and leads to quick play under the source
 * "gameslist". The count is read from the energy manager each time, and an EnergyUpdatedEvent of
 * whatever energy type makes the view read it again.
 */
namespace Lexaloo.Events;

/// <summary>Quick play among the player's games.</summary>
public sealed class QPEGameListCellViewModel : ViewModelBase, IEventSubscriber<EnergyUpdatedEvent>
{
    public int Tickets => ModelRoot.EnergyManager.GetEnergy(QuickPlayEventsManager.Tickets);

    public void OnQuickPlayCellClicked()
    {
        QuickPlayEventsTaxonomy.TrackGamesListCell("click");
        ModelRoot
            .QuickPlayEventsUIManager.NavigateToQuickPlayEventsScreen("gameslist")
            .DoNotAwait(Log<QPEGameListCellViewModel>.Instance);
    }

    public void OnEvent(EnergyUpdatedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        QuickPlayEventsTaxonomy.TrackGamesListCell("view");
        Events.Add<EnergyUpdatedEvent>(this);
        NotifyEverything();
    }
}
