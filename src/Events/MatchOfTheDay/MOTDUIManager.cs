using System.Globalization;
using Lexaloo.Board;
using Lexaloo.Common.Enumerations;
using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>Suggests the day's opponent in several places, and hands out the box for playing.</summary>
public sealed class MOTDUIManager
    : InjectableBase,
        IGamesListFeature,
        IAfterTurnFeature,
        IPopupSource,
        IEventSubscriber<GamesUpdatedEvent>,
        IEventSubscriber<InventoryUpdatedEvent>
{
    /// <summary>Until the packages are known.</summary>
    private const string UsualLook = "mystery_box_bronze_01";

    private readonly MOTDManager _match;
    private readonly IRAManager _layout;
    private readonly GameboardManager _gameboard;
    private readonly GamesManager _games;
    private readonly GameUIManager _gameUI;
    private readonly MysteryBoxManager _boxes;
    private readonly RewardsUIManager _rewards;
    private readonly ConversationManager _conversations;
    private readonly PlayerStatsManager _statistics;

    public MOTDUIManager(
        MOTDManager match,
        IRAManager layout,
        GameboardManager gameboard,
        GamesManager games,
        GameUIManager gameUI,
        MysteryBoxManager boxes,
        RewardsUIManager rewards,
        ConversationManager conversations,
        PlayerStatsManager statistics
    )
    {
        (_match, _gameboard, _games, _gameUI) = (match, gameboard, games, gameUI);
        (_boxes, _rewards, _conversations, _statistics, _layout) = (boxes, rewards, conversations, statistics, layout);
        Init(match, layout, gameboard, games, gameUI, boxes, rewards, conversations, statistics);
    }

    public GamesListSectionType SectionType => GamesListSectionType.MatchOfTheDay;

    /// <summary>He may stand among the other suggestions instead.</summary>
    public IReadOnlyList<object> Items => ShouldSuggest && !_layout.IncludeMotdInDiscoverCarousel ? [SectionType] : [];

    public IEnumerable<AfterTurnCellKind> AfterTurnCells =>
        [
            new(
                AfterTurnCellType.Motd,
                AfterTurnSection.CreateGame,
                () =>
                    ShouldSuggest
                    && _match.RewardPackage is not null
                    && !_games.HasActiveGameWithUser(_match.User!.HqxId),
                _ =>
                    [
                        new(AfterTurnCellType.Motd, _match.User!.DisplayName, LocMain.Text("atux_button_text_start"))
                        {
                            User = _match.User,
                            Subtitle = LocMain.Text("match_name"),
                        },
                    ]
            ),
        ];

    /// <summary>A box that came when the player was no longer on the board of its game.</summary>
    public IEnumerable<PopupConfig> Popups =>
        [new("MatchOfTheDayReward", IsRewardLeft, () => FindWon() is { } game && ShowReward(game))];

    /// <summary>What the box looks like.</summary>
    public IAssetRef<object>? BoxIcon => _boxes.GetIconAsset(BoxLook);

    private string BoxLook => _match.RewardPackage?.ThumbnailImage ?? UsualLook;

    /// <summary>A first game has other helpers.</summary>
    private bool ShouldSuggest => _match.IsAvailable && !_games.IsAtMaxGames && _games.Games.Any();

    private GameModel? Game => _gameboard.GameboardState?.Simulation.Game as GameModel;

    /// <summary>Says why this player was suggested.</summary>
    public string Explain(UserModel opponent)
    {
        if (_match.UsingPracticePartnerAsMOTD)
            return LocMain.Text("match_why_back");
        if (opponent.IsHumanFriend)
            return _match.GamesCompletedWithMatch(opponent) is > 0 and var games
                ? LocMain.Text("match_why_games", games)
                : LocMain.Text("match_why_friend");
        UserModel[] mutual = [.. _conversations.MetByBoth(opponent)];
        if (mutual is [var one])
            return LocMain.Text("match_why_knows", one.DisplayName);
        if (mutual.Length > 1)
            return LocMain.Text("match_why_knows_several", mutual.Length);
        return _statistics.GetStatsModel(opponent.HqxId)?.MoveScoreGraphLastMonthValue is > 0 and var points
            ? LocMain.Text("match_why_points", Math.Round(points).ToString(CultureInfo.CurrentCulture))
            : LocMain.Text("match_why");
    }

    /// <summary>Only a game that has begun uses up the day.</summary>
    /// <param name="user">Whom the player saw. It may be somebody else's day by now.</param>
    public async Task StartGame(UserModel user, GameCreateType type)
    {
        if (await _gameUI.StartCreateGameFlow(user.HqxId, type) is not { } game)
            return;
        Counters.Count(
            "new_game_creations",
            type == GameCreateType.AtuxMotd ? "atux_motd" : "motd",
            "succeeded",
            _match.RecommendationSource,
            genus: game.Language.GetEnumStringValue()
        );
    }

    public void OnEvent(GamesUpdatedEvent eventData)
    {
        foreach (var game in eventData.Games)
            if (game.IsOwnMotd)
                _match.RecordGameCreate(game);
    }

    /// <summary>The box comes a moment after the move that brings it.</summary>
    public void OnEvent(InventoryUpdatedEvent eventData) => ShowRewardIfDue();

    protected override Task DoLogin()
    {
        SessionEvents.Add<GamesUpdatedEvent>(this);
        SessionEvents.Add<GameboardUIStateChangedEvent>(eventData =>
        {
            if (eventData.IsAtRest)
                ShowRewardIfDue();
        });
        SessionEvents.Add<InventoryUpdatedEvent>(this);
        return Task.CompletedTask;
    }

    private void ShowRewardIfDue()
    {
        if (
            GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle
            && Game is { } game
            && HasBroughtBox(game)
        )
            ShowReward(game);
    }

    private async Task<bool> IsRewardLeft()
    {
        await _match.WhenBoxesKnown;
        return FindWon() is not null;
    }

    private GameModel? FindWon() => _games.Games.Where(HasBroughtBox).MaxBy(static game => game.CreatedAtTimestamp);

    private bool HasBroughtBox(GameModel game) =>
        game.IsOwnMotd
        && game.MoveCountByLocalUser >= _match.UserFacingNumMovesForReward
        && _match.IsRewardOf(game)
        && _match.UnclaimedMysteryBox is not null;

    private bool ShowReward(GameModel game)
    {
        if (game.Opponent is not { } opponent || _match.UnclaimedMysteryBox is not { } box)
            return false;
        _match.RecordReward(game);
        OpenBox(box, opponent).DoNotAwait(Log<MOTDUIManager>.Instance);
        return true;
    }

    private async Task OpenBox(MysteryBoxModel box, UserModel opponent)
    {
        Counters.Count("status", "gameboard", "motd", "motd_reward_moment");
        var claim = _boxes.Claim([box.Id]);
        await _rewards.ShowClaimingDialog(
            [
                _rewards.GenerateMOTDCongratulationsModel(opponent, _match.UserFacingNumMovesForReward),
                _rewards.GenerateCongratulationsMysteryBoxModel([BoxLook], claim),
            ],
            claim
        );
        Counters.Count("status", "gameboard", "motd", "motd_reward_moment", "clicked_collect");
    }
}
