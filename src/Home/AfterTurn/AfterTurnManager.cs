using Lexaloo.Common.Time;

namespace Lexaloo.Home;

/// <summary>Remembers the games that the player passes over again and again, so that they are offered less.</summary>
public sealed class AfterTurnManager : InjectableBase
{
    private readonly RemoteStorageFacade<RemoteStorageModel.AfterTurn> _remote;

    public AfterTurnManager(ExvoManager experiments, RemoteStorageManager storage)
    {
        Config = new AfterTurnConfigModel(experiments);
        _remote = storage.Facade<RemoteStorageModel.AfterTurn>();
        Init(experiments);
    }

    public AfterTurnConfigModel Config { get; }

    /// <summary>Those that are held back.</summary>
    public IReadOnlySet<long> ExcludedGames =>
        Config.IgnoreThreshold is > 0 and var threshold
            ? Games.Values.Where(game => game.IgnoreCount.Value >= threshold).Select(game => game.GameId).ToHashSet()
            : [];

    private IDictionary<long, AfterTurnIgnoredGame> Games => _remote.Model.IgnoredGames;

    public void IncrementIgnoreCount(IEnumerable<long> gameIds)
    {
        foreach (var id in gameIds)
        {
            if (!Games.TryGetValue(id, out var game))
                Games[id] = game = new AfterTurnIgnoredGame { GameId = id };
            game.IgnoreCount.Value++;
            game.IgnoreDate.Value = TimeUtils.ServerUnix();
        }
    }

    /// <summary>Offers a game again some time after it was passed over last.</summary>
    public void PruneIgnoredGames()
    {
        var latest = TimeUtils.ServerUnix() - Config.DeprioritizationCooldownSeconds;
        foreach (var game in Games.Values.Where(game => game.IgnoreDate.Value <= latest).ToArray())
            Games.Remove(game.GameId);
    }

    public void ClearIgnoredGames() => Games.Clear();
}
