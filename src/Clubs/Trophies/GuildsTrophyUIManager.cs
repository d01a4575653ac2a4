/*
 * Builds the list of trophy sources, shows scenes that bring trophies and sells boosts.
 * SortedTrophySources is made anew on each read, from the leaderboard's amounts, the one-word game
 * and the features, and each source carries the callback that leads to it. A purchase that worked
 * raises ShouldShowTrophyBoostPurchasedAnimation. The saved model holds the expiration of the last
 * boost seen, which HasNewBoost compares with the current one and MarkSeenLatestBoost brings up to
 * date.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Simulation;
using Lexaloo.Store;

namespace Lexaloo.Clubs;

/// <summary>Knows what brings trophies and where that is, and sells boosts.</summary>
public sealed class GuildsTrophyUIManager : InjectableBaseWithModel<GuildsTrophyUIManagerModel>
{
    private readonly GuildsLeaderboardManager _boards;
    private readonly GuildsManager _guilds;
    private readonly GuildsTrophyManager _trophies;
    private readonly EconomyManager _economy;
    private readonly DialogManager _dialogs;
    private readonly GamesManager _games;
    private readonly NavigationManager _navigation;
    private readonly Func<IGameUIManager?> _board;
    private readonly OneWordManager _oneWord;
    private readonly OneWordUIManager _oneWordBoard;
    private readonly WatchToEarnUIManager _scenes;
    private readonly Func<GuildsTrophyMomentUIManager> _moments;
    /// <summary>
    /// Called on each read of the sources, so the features needn't be known when this manager is
    /// made.
    /// </summary>
    private readonly Func<IEnumerable<IGuildsTrophyFeature>> _features;
    /// <summary>
    /// True while a purchase runs, so that a second tap doesn't buy twice.
    /// </summary>
    private readonly Observable<bool> _isBuying = new(false);

    /// <param name="moments">Made later.</param>
    public GuildsTrophyUIManager(
        GuildsManager guilds,
        GuildsLeaderboardManager boards,
        GuildsTrophyManager trophies,
        EconomyManager economy,
        DialogManager dialogs,
        GamesManager games,
        NavigationManager navigation,
        Func<IGameUIManager?> board,
        OneWordManager oneWord,
        OneWordUIManager oneWordBoard,
        WatchToEarnUIManager scenes,
        Func<GuildsTrophyMomentUIManager> moments,
        Func<IEnumerable<IGuildsTrophyFeature>> features
    )
    {
        (_features, _trophies) = (features, trophies);
        (_guilds, _boards, _games, _navigation, _board) = (guilds, boards, games, navigation, board);
        (_economy, _dialogs, _oneWord, _oneWordBoard) = (economy, dialogs, oneWord, oneWordBoard);
        (_scenes, _moments) = (scenes, moments);
        Init(guilds, boards, trophies, economy, dialogs, games, navigation, oneWord, scenes);
    }

    /// <summary>Whether another member has just bought a boost that the player doesn't know of.</summary>
    public bool HasNewBoost =>
        _trophies is { IsTrophyBoostActive: true, IsTrophyBoostChatOnCooldown: true }
        && Model.LastSeenBoostExpirationTimestampSeconds != _trophies.TrophyBoostExpirationTimestampSeconds;

    /// <summary>What a scene brings now; 0 when there is none to watch.</summary>
    public int SceneTrophies =>
        _scenes.IsValid(WatchToEarnSurfacingPoint.GuildLeaderboard)
            ? _boards.TrophySources.WatchToEarn?.Trophies ?? 0
            : 0;

    /// <summary>Until the club's league has celebrated it.</summary>
    public Observable<bool> ShouldShowTrophyBoostPurchasedAnimation { get; } = new(false);

    /// <summary>What counts nowhere else comes first, then a scene as long as there is one to watch.</summary>
    public IReadOnlyList<GuildsTrophySource> SortedTrophySources =>
        [
            .. OneWordSources()
                .Append(SceneSource)
                .Concat(ClassicSources())
                .Concat(_features().SelectMany(static feature => feature.TrophySources))
                .OrderBy(source =>
                    source.Type switch
                    {
                        TrophySourcesType.TrophySourceOneWord => -2,
                        TrophySourcesType.TrophySourceWatchToEarn when !source.IsCtaDisabled() => -1,
                        var type => (int)type,
                    }
                ),
        ];

    /// <summary>
    /// Listed even when there is nothing to watch. With a scene to watch it sorts at -1, right
    /// after one word at -2; otherwise at its enum value 5, behind the classic sources at 1 and 2.
    /// The row keeps showing the configured amount, while the button goes by SceneTrophies, which
    /// is then 0.
    /// </summary>
    private GuildsTrophySource SceneSource =>
        new(
            TrophySourcesType.TrophySourceWatchToEarn,
            "guilds_trophy_card_scene",
            [new(LocMain.Text("guilds_trophy_card_scene_seen"), _boards.TrophySources.WatchToEarn?.Trophies ?? 0)],
            () => ShowWatchToEarnAsync().DoNotAwait(Log<GuildsTrophyUIManager>.Instance)
        )
        {
            CtaKey = "w2e_watch",
            IsCtaDisabled = () => SceneTrophies == 0,
        };

    /// <summary>The player sees for how long trophies count more.</summary>
    public void MarkSeenLatestBoost()
    {
        // Spares a save when this boost was already marked.
        if (Model.LastSeenBoostExpirationTimestampSeconds == _trophies.TrophyBoostExpirationTimestampSeconds)
            return;
        Model.LastSeenBoostExpirationTimestampSeconds = _trophies.TrophyBoostExpirationTimestampSeconds;
        Save();
    }

    public async Task ShowWatchToEarnAsync()
    {
        // Read before the scene, because SceneTrophies falls to 0 once there is no further one to
        // watch.
        var trophies = SceneTrophies;
        // Held until the method ends, so through the scene and the trophy moment alike.
        using var league = _boards.Hold();
        // With 0 trophies the scene isn't even asked for. Its own reward dialog is turned off,
        // since the trophy moment below tells of the reward.
        if (
            trophies > 0
            && await _scenes.ShowWatchToEarn(WatchToEarnSurfacingPoint.GuildLeaderboard, shouldShowRewardDialog: false)
        )
            await _moments().ShowTrophyMomentAsync(TrophySourcesType.TrophySourceWatchToEarn, trophies);
    }

    /// <summary>
    /// Judges success by two signs: the answer to the purchase, or an expiration later than the one
    /// before it. If the boost ended at 1000 and ends at 4600 afterwards, it counts as bought even
    /// when the answer says otherwise.
    /// </summary>
    public async Task PurchaseTrophyBoost(PackageModel package)
    {
        if (_isBuying.Value)
            return;
        GuildsLeaderboardTaxonomy.TrackTrophyBoostWidgetClicked();
        using var purchase = _isBuying.Begin();
        // Must be taken before the purchase, as the later comparisons need the old end.
        var end = _trophies.TrophyBoostExpirationTimestampSeconds;
        const string Reason = "guilds_trophy_boost";
        var result = await _economy.PurchasePackage(package, new Price(package.CoinCost, Reason), reason: Reason);
        // This verdict ends the matter, with neither a refresh nor a second dialog.
        if (result.Verdict == Verdict.Explained)
            return;
        // The news of it may have been lost, or the answer.
        var look = _guilds.RefreshCurrentGuild();
        // The refresh is started in any case, but waited for only while the later end hasn't
        // arrived, so that a purchase already visible is celebrated without delay.
        if (_trophies.TrophyBoostExpirationTimestampSeconds <= end)
            await look;
        // The end is read again here, because the refresh may have moved it. A successful answer
        // is enough even if the end is unchanged.
        if (result.IsSuccessful || _trophies.TrophyBoostExpirationTimestampSeconds > end)
            ShouldShowTrophyBoostPurchasedAnimation.Value = true;
        else
            _dialogs.SpawnVerdictDialog(result.Verdict, isSeen: !_guilds.IsInGuild);
    }

    protected override void InitializeDefaults() => ShouldShowTrophyBoostPurchasedAnimation.Value = false;

    /// <summary>
    /// Gives one source, or none when the game is disabled or its reward isn't above 0.
    /// </summary>
    private IEnumerable<GuildsTrophySource> OneWordSources()
    {
        if (_oneWord is { IsEnabled: true, Reward: > 0 and var trophies })
            yield return new(
                TrophySourcesType.TrophySourceOneWord,
                "guilds_trophy_card_one_word",
                [new(LocMain.Text("guilds_trophy_card_each_hour"), trophies)],
                () => _oneWordBoard.Open(OneWordTaxonomy.ClubTrophySource)
            )
            {
                // Reads the state on each call, so a card already on screen follows when the word
                // has been played.
                IsCtaDisabled = () => _oneWord.State.Value == OneWordState.Played,
                DoneKey = "one_word_played_body",
            };
    }

    /// <summary>
    /// Gives up to two sources. Each is left out when the leaderboard has no data for it, and the
    /// score source also when its list of thresholds is empty, so no card is without rows.
    /// </summary>
    private IEnumerable<GuildsTrophySource> ClassicSources()
    {
        if (_boards.TrophySources.ClassicGameEndOfGame is { } end)
            yield return new(
                TrophySourcesType.TrophySourceClassicEndOfGame,
                "guilds_trophy_card_classic_end_game",
                [
                    new(LocMain.Text("guilds_trophy_card_win"), end.WinTrophies),
                    new(LocMain.Text("guilds_trophy_card_complete"), end.CompletedTrophies),
                ],
                GoToClassicGame
            );
        if (_boards.TrophySources.ClassicGameCumulativeScore?.Thresholds is { Count: > 0 } steps)
            yield return new(
                TrophySourcesType.TrophySourceClassicGameCumulativeScore,
                "guilds_trophy_card_classic_score",
                [
                    .. steps.Select(static step => new GuildsTrophySource.Row(
                        LocMain.Text("guilds_trophy_card_threshold", step.Threshold),
                        step.Trophies
                    )),
                ],
                GoToClassicGame
            )
            {
                // There is a row for each threshold, so the list can be long; the card cuts it to
                // two until expanded.
                SupportsViewMore = true,
            };
    }

    /// <summary>To the youngest that waits for the player, or to a new one.</summary>
    private void GoToClassicGame()
    {
        // The fewest moves stand for the youngest: of games with 7, 3 and 12 moves, the one with 3
        // is entered. MinBy gives null when no game is left after the filter, which leads to a new
        // game.
        var game = _games
            .WaitingGames.Where(static game => game is { GameType: GameType.Classic, IsPracticeMode: false })
            .MinBy(static game => game.Moves.Count);
        if (game is not null)
            _board()?.EnterGame(game, "games_list");
        else
            _navigation.NavigateToNewGame();
    }
}
