using Brisko.Core.QLogger;
using Lexaloo.Common.CrashReports;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// How games that disagree with the back end are made whole again.
public sealed partial class GamesManager
{
    public Task<bool> ResyncGame(long gameId) => Resync([gameId], null);

    /// <summary>Brings one game up to date.</summary>
    /// <returns>None when neither this device nor the back end has it.</returns>
    public async Task<GameModel?> FetchGameAsync(long gameId)
    {
        var last = GetGame(gameId) is { IsOutOfSync: false, LastMove.Id: > 0 and var id } ? id : (long?)null;
        await Resync([gameId], last);
        return GetGame(gameId);
    }

    /// <param name="movesSince">None for the games whole.</param>
    private async Task<bool> Resync(IReadOnlyList<long> gameIds, long? movesSince)
    {
        using var call = _calls.GetTaskSlot();
        await call.WhenReady();
        CrashReporter.LeaveBreadcrumb("Attempting to resync games", string.Join(',', gameIds));
        using var records = _users.AwaitRecords();
        var answer = movesSince is { } last
            ? await _service.FetchGamesMoves(gameIds, last)
            : await _service.FetchGames(gameIds);
        if (!answer.IsSuccessful)
        {
            Log<GamesManager>.Error("Error received while resyncing games {0}", answer.ErrorInfo);
            return false;
        }
        GameModel[] merged = [.. (answer.ResponseValue ?? []).Select(TryMerge).OfType<GameModel>()];
        if (merged.Length > 0)
            NotifyGamesChanged(merged);
        return true;
    }

    /// <summary>Finds the games that disagree with a fetch of all games, and fetches them whole.</summary>
    /// <param name="moved">Those in which somebody has moved since that was asked for.</param>
    private async Task EnsureGamesIntegrity(FetchGamesResponse response, IReadOnlySet<long> moved)
    {
        var gameIds = GamesIntegrity.MarkOOSGames(response, Model.AllGames, _users.CurrentUserId, moved);
        foreach (var game in gameIds.Select(GetGame).OfType<GameModel>())
            SaveGame(game);
        var most = (int)_rows.GetSetting("MaxRetryOOS");
        gameIds.UnionWith(
            from game in AllGames
            where game.IsOutOfSync && !game.IsLocalGame()
            where most < 0 || game.OosRecoveriesAttempted < most
            select game.Id!.Value
        );
        if (gameIds.Count == 0 || !_isOnline.Value)
            return;
        foreach (var game in gameIds.Select(GetGame).OfType<GameModel>())
        {
            game.OosRecoveriesAttempted++;
            SaveGame(game);
        }
        if (!await Resync([.. gameIds], null))
            return;

        foreach (var id in gameIds)
        {
            var game = GetGame(id);
            var createType = game?.CreateType ?? GameTaxonomy.MissingGameCreateType;
            if (game is { IsOutOfSync: false })
                GameTaxonomy.TrackGamesRecovered(id, createType, game.GameType.ToString());
            else
            {
                Log<GamesManager>.Error("EnsureGamesIntegrity unable to recover from resyncing game {0}", id);
                GameTaxonomy.TrackGamesUnrecoverable(id, createType);
            }
        }
    }
}
