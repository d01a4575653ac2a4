using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Simulation;

namespace Lexaloo.Game;

/// <summary>Finds somebody to play with, so that the player needn't choose.</summary>
public sealed class PickMyMatchUIManager : InjectableBase, IGamesListFeature
{
    private readonly DiscoverManager _suggestions;
    private readonly ExvoManager _experiments;
    private readonly GamesManager _games;
    private readonly MOTDManager _matchOfTheDay;
    private readonly Func<IGameUIManager?> _gameUI;
    private readonly Random _chance;
    private UserModel? _last;

    public PickMyMatchUIManager(
        DiscoverManager suggestions,
        ExvoManager experiments,
        GamesManager games,
        MOTDManager matchOfTheDay,
        Func<IGameUIManager?> gameUI,
        Random chance
    )
    {
        (_suggestions, _experiments, _games) = (suggestions, experiments, games);
        (_matchOfTheDay, _gameUI, _chance) = (matchOfTheDay, gameUI, chance);
        Init(suggestions, experiments, games, matchOfTheDay);
    }

    public GamesListSectionType SectionType => GamesListSectionType.PickMyMatch;

    public IReadOnlyList<object> Items => ShouldShowOnGamelist ? [SectionType] : [];

    /// <summary>The day's match may still come in its place.</summary>
    public bool IsAwaited =>
        _suggestions.IsAwaited
        && (
            _suggestions.DiscoverMatches.Count == 0
            || _matchOfTheDay is { OptedIn: true, ShouldRequestNewMOTD: true } && _games.Games.Any()
        );

    private bool ShouldShowOnGamelist =>
        _experiments.IsOn(ExvoOptimizations.GameslistPickMyMatch)
        && (_suggestions.DiscoverMatches.Count > 0 || IsAwaited)
        && !_games.IsAtMaxGames
        // One suggestion is enough, but the match of the day isn't for a first game.
        && !(_matchOfTheDay.IsAvailable && _games.Games.Any());

    protected override void InitializeDefaults() => _last = null;

    /// <returns>None when nobody is there.</returns>
    private UserModel? Pick()
    {
        // Who asks again for a game that is on its way, or presses twice, means that one.
        if (
            _last is { } last
            && (_gameUI() is { IsLeavingForGame: true } || _games.IsOnItsWay(last.HqxId, GameType.Classic))
        )
            return last;
        if (_suggestions.DiscoverMatches is { Count: > 0 } users)
        {
            UserModel[] others = [.. users.Where(user => !_games.IsOnItsWay(user.HqxId, GameType.Classic))];
            return _last = others is [] ? users[0] : others[_chance.Next(others.Length)];
        }
        Log<PickMyMatchUIManager>.Error("Discover store contains no users");
        return null;
    }

    /// <summary>Begins a game at once.</summary>
    /// <returns>None when there is no new game. The player knows why.</returns>
    public async Task<GameModel?> PickMyMatch(GameCreateType createType = GameCreateType.OneClickPmm) =>
        Pick() is { } user && _gameUI() is { } games ? await games.StartCreateGameFlow(user.HqxId, createType) : null;
}
