using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Store;

/// <summary>Helpers are bought at the board, so it leads to one where the player is to move.</summary>
public sealed class GoToGameCardViewModel : ViewModelBase, IEventSubscriber<GamesUpdatedEvent>
{
    private EventHandle<GamesUpdatedEvent>? _gamesUpdated;

    public bool AreGamesAvailable => NextGame is not null;

    private static GameModel? NextGame =>
        ModelRoot.GamesManager.ActiveGames.FirstOrDefault(static game =>
            game.IsLocalPlayersTurn && (game.IsPvp || game.IsAgainstPracticePartner)
        );

    public void OnTapGotoGameButton()
    {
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
        if (_gamesUpdated is null)
            GameEventBus.Instance.Subscribe(this, ref _gamesUpdated);
        NotifyPropertyChanged(nameof(AreGamesAvailable));
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _gamesUpdated);
        base.OnDestroyed();
    }
}
