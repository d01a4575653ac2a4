using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Observables;

namespace Lexaloo.Game;

/// <summary>
/// Keeps what the player has taken off his list away, and the ends that he has seen and the invitations that he has accepted
/// no news, also after a log-out and on his other devices, to which the back end gives these games like any others.
/// </summary>
public sealed class HiddenGamesManager : InjectableBase, IEventSubscriber<GamesUpdatedEvent>
{
    /// <summary>Beside those of games that are still there.</summary>
    private const int MostIds = 200;

    private readonly RemoteStorageFacade<RemoteStorageModel.UIGamesList> _remote;
    private readonly GamesManager _games;

    public HiddenGamesManager(RemoteStorageManager remoteStorage, GamesManager games)
    {
        _remote = remoteStorage.Facade<RemoteStorageModel.UIGamesList>();
        _games = games;
        Init(remoteStorage, games);
    }

    public void OnEvent(GamesUpdatedEvent eventData) => Follow(eventData.Games);

    protected override void InitializeInternal() => Events.Add<GamesUpdatedEvent>(this);

    protected override async Task DoLogin()
    {
        await _remote.WhenFirstFetchComplete;
        SessionEvents.Add(FollowAll, _remote.Model.HiddenGames, _remote.Model.SeenEnds, _remote.Model.AcceptedInvites);
        FollowAll();
    }

    private void FollowAll() => Follow(_games.AllGames);

    private void Follow(IEnumerable<GameModel> games)
    {
        // Before it is known what was hidden elsewhere, nothing is changed there.
        if (!_remote.WhenFirstFetchComplete.IsCompleted)
            return;
        var (hidden, seen, accepted) = (
            _remote.Model.HiddenGames,
            _remote.Model.SeenEnds,
            _remote.Model.AcceptedInvites
        );
        foreach (var game in games.ToList())
        {
            if (game.Id is not { } id || game.IsLocalGame())
                continue;
            if (game.IsHiddenByUser)
                hidden.Add(id);
            else if (hidden.Contains(id))
                _games.HideGame(game);
            if (game.IsOutOfSync)
                continue;
            // From the first move on nobody is asked any more.
            if (game.IsGameOver || game.LocalPlayerDidMove || game.IsCreatedByLocalPlayer)
                accepted.Remove(id);
            else if (game.HasAcceptedInvite)
                accepted.Add(id);
            else if (accepted.Contains(id))
            {
                game.HasAcceptedInvite = true;
                _games.SaveAndNotifyGame(game);
            }
            // The player may have seen an end that didn't count.
            if (!game.IsGameOver)
                seen.Remove(id);
            else if (game.HasPlayerSeenGameOver)
                seen.Add(id);
            else if (seen.Contains(id))
            {
                game.HasPlayerSeenGameOver = true;
                _games.SaveAndNotifyGame(game);
            }
        }
        if (!_games.HasFetchedGamesSinceColdLaunch.Value)
            return;
        // Games that rest while somebody is blocked come back.
        foreach (var ids in (NestedObservableHashSet<long>[])[hidden, seen, accepted])
        {
            var kept = ids.OrderDescending().Take(MostIds).ToHashSet();
            ids.RemoveWhere(id => !kept.Contains(id) && _games.GetGame(id) is null);
        }
    }
}
