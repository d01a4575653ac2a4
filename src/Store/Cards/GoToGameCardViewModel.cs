/*
 * Leads from the store to the first waiting game against another player or a practice partner. The
 * game is looked up at each reading, and GamesUpdatedEvent has the view ask again.
 */
namespace Lexaloo.Store;

/// <summary>Helpers are bought at the board, so it leads to one where the player is to move.</summary>
public sealed class GoToGameCardViewModel : ViewModelBase, IEventSubscriber<GamesUpdatedEvent>
{
    public bool AreGamesAvailable => NextGame is not null;

    private static GameModel? NextGame =>
        ModelRoot.GamesManager.WaitingGames.FirstOrDefault(static game => game.IsPvp || game.IsAgainstPracticePartner);

    public void OnTapGotoGameButton()
    {
        // Looked up anew at the tap, as the game shown as available may be gone by then; in that
        // case nothing is counted or opened.
        if (NextGame is not { } game)
            return;
        StoreTaxonomy.TrackRemovePowerupUICTA();
        ModelRoot.Find<IGameUIManager>()?.EnterGame(game, "store_screen");
    }

    public void OnEvent(GamesUpdatedEvent eventData) => NotifyPropertyChanged(nameof(AreGamesAvailable));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        StoreSectionContainerViewModel.CountView(Object, StoreSectionType.PowerupsInGame);
        Events.Add<GamesUpdatedEvent>(this);
        NotifyPropertyChanged(nameof(AreGamesAvailable));
    }
}
