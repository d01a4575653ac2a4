using Brisko.Plenk.Services.Track;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>A guest plays a super-score game against a partner, in a week in which there are such games.</summary>
public sealed class SuperScoreGameTest : IDisposable
{
    private TestGame _game = NewGame(TestContent.Backend);

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_guest_plays_to_the_end_both_sides_count_the_same_and_the_third_game_brings_two_prizes()
    {
        _game.OpenEvents();
        _game.Until(() => Root.VadevIdeveManager.IsChallengeActive);
        var (player, running) = (
            Root.UserManager.CurrentUserId.Value,
            Root.VadevIdeveManager.VadevIdeveChallengeModel!.Id
        );
        _game.Backend.Do(call =>
            call.Data.Run($"insert into super_score_games values ({player}, {running}, 1), ({player}, {running}, 2)")
        );
        _game.BeginSuperScore();
        _game.Until(() => Root.GameboardManager.IsAttachedTo(GameType.VadevIdeve));
        // The board shows no surprise that comes some seconds late.
        SlowLine.Steady = 0.1;
        var game = (GameModel)BoardPlay.Board.Simulation.Game;
        var ends = new List<object?>();
        Root.Plenk.Get<BatchedTrackService>()!.EventLogged += told =>
        {
            if (told.Data.GetValueOrDefault("phylum") is "eog_screen")
                ends.Add(told.Data["class"]);
        };
        string[] banners = ["The game’s last move", "One more move each"];
        var (surprises, lastMove) = (0, "");
        _game.Stage.Passed += () => lastMove = banners.FirstOrDefault(_game.Stage.HasText) ?? lastMove;
        var shownDialogs = new Heard<DialogShownEvent>();
        var (extraPoints, isGivenAway) = (0, false);
        _game.Stage.Passed += () =>
        {
            if (GameboardViewModel.LastActiveGameboard is not { TileRackViewModel: { } rack } board)
                return;
            var shown = rack.Object.Below<TileViewModel>().Sum(static tile => tile.ExtraPoints);
            if (board.CurrentState != GameboardUIState.AnimatingMove)
                extraPoints = shown;
            isGivenAway |= shown > extraPoints && _game.Stage.Has("SurpriseRoll");
        };
        var (hasFlashed, isHeardLate) = (false, false);
        _game.Stage.Passed += () =>
        {
            var isHeard = Root.SoundSystem.IsSoundEventPlaying("VadevIdeveAbilityActivate");
            hasFlashed |= isHeard;
            isHeardLate |= isHeard && BoardPlay.IsIdle;
        };
        while (_game.PlayWord(game, SeeSurprises) is { } move)
            surprises += move.Data?.VadevIdeveData?.MysteryRollData?.Count ?? 0;
        Assert.False(game.IsOutOfSync);
        Assert.True(surprises > 0);
        Assert.False(isGivenAway);
        Assert.Equal((true, false), (hasFlashed, isHeardLate));
        _game.Until(() => shownDialogs.Events.Count(static shown => shown.Dialog.Name == "SurpriseRoll") == surprises);
        Assert.Equal(banners[game.Moves[^1]!.UserId.Value == player ? 0 : 1], lastMove);
        _game.Until(() => _game.Stage.HasText("You won!"));
        var scores = new List<int>();
        _game.Backend.Do(call =>
        {
            var stored = call.Feature<GameStore>().Find(call, game.Id!.Value)!;
            var simulation = Referee.Of(TestContent.Backend, stored, game.LocalPlayer!.HqxId).Simulation;
            scores = [simulation.LocalPlayerScore, simulation.OpponentScore];
        });
        Assert.Equal(scores, [BoardPlay.Board.Simulation.LocalPlayerScore, BoardPlay.Board.Simulation.OpponentScore]);
        _game.Until(() => _game.Stage.HasText("3 of 3 games"));
        Assert.Equal(["won"], ends);
        _game.Until(() => Root.VadevIdeveManager.UnclaimedRewards.Count == 2);
        _game.Skip("SuperScoreResult");
        _game.TapText("Back to games");
        _game.Until(() => Root.DialogManager.DialogStack.GetDialog<RewardsDialogViewModel>() is not null);
        _game.Until(() => Root.VadevIdeveManager.UnclaimedRewards.Count == 0);
        _game.ReadAllUntil(() => _game.Stage.HasText("Super score: done!"));

        // Better tiles are listed as long as the player can lay them.
        void SeeSurprises()
        {
            if (game.Moves.Count < 16)
                return;
            GameEventBus.Instance.Dispatch(new MysteryMeldedTileLogPressEvent());
            _game.Until(() => _game.Stage.HasText("Triple word"));
            Assert.Equal(game.Moves.Count < 18, _game.Stage.HasText("Powerhouse"));
            _game.TapText("Got it");
        }
    }

    [Fact]
    public void What_lay_under_the_opponents_word_shows_above_it()
    {
        var game = BeginGame();
        var isAbove = false;
        _game.Stage.Passed += () =>
            isAbove |= _game.Stage.Has("Surprised") && DepthOf("Surprised") > DepthOf("Melded/Theirs");
        while (!isAbove)
        {
            _game.Until(() => BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn);
            var index = game.Moves.Count;
            _game.LayWord();
            _game.Tap("Tools/Play");
            _game.Until(() => game.Moves.ElementAtOrDefault(index) is { Id: > 0 });
            AnswerOnSurprise(game);
            _game.Until(() => game.IsLocalPlayersTurn);
            _game.Until(() => BoardPlay.IsIdle);
        }

        int DepthOf(string name) => _game.Stage.Find(name).Get<Graphic>()!.Depth;
    }

    private void AnswerOnSurprise(GameModel game)
    {
        var (id, partner) = (game.Id!.Value, game.Opponent!.HqxId);
        // Words load on the main thread if they can, and it would wait for itself.
        var answering = Task.Run(() => _game.Backend.Do(call => AnswerOnSurprise(call, id, partner)).Finish());
        _game.Until(() => answering.IsCompleted);
        answering.GetAwaiter().GetResult();
    }

    /// <summary>The partner does so where he can, unless he has moved already.</summary>
    private static void AnswerOnSurprise(Call call, long game, HqxId partner)
    {
        var stored = call.Feature<GameStore>().Find(call, game)!;
        if (stored.PlayerToMove != partner)
            return;
        var (bot, board) = (new Bot(), Referee.Of(call.Options.Content, stored, partner).Simulation);
        var word = bot.FindPossibleMoves(board)
            .MaxBy(move =>
                move.TileMoves.Count(tile =>
                    board.GetBonusTileTypeAtCoord(tile.Coord) == BoardBonusTileType.BoardBonusMysteryTile
                )
            )!;
        Assert.Null(call.Feature<GameBook>().Play(call, stored, bot.ApplyMove(word, board, partner, out _)));
    }

    [Theory]
    [InlineData("FriendsHomeTab")]
    [InlineData("Bar/Profile")]
    public void Prizes_that_waited_open_once_the_player_comes_back_to_his_games(string place)
    {
        _game.OpenEvents();
        _game.Until(() => Root.VadevIdeveManager.IsChallengeActive);
        AddPrizes();
        _game.Close();
        _game.Open();
        _game.Until(() => ModelRoot.Instance is not null && Root.VadevIdeveManager.UnclaimedRewards.Count == 2);
        _game.CloseGreetings();
        _game.Stage.Run(3);
        Assert.Equal((false, 2), (Root.DialogManager.HasDialogs, Root.VadevIdeveManager.UnclaimedRewards.Count));

        _game.Tap(place);
        _game.Settle();
        _game.Back();
        _game.Until(() => Root.DialogManager.DialogStack.GetDialog<RewardsDialogViewModel>() is not null);
    }

    private void AddPrizes()
    {
        var player = Root.UserManager.CurrentUserId;
        string[] prizes = ["super_score_box", "super_score_second_box"];
        _game.Backend.Do(call =>
            Array.ForEach(prizes, prize =>
                call.Feature<Wallet>()
                    .AddClaimable(call, player, prize, prize, new() { ClaimType = new(ClaimType.VadevIdeveChallenge) })
            )
        );
    }

    /// <summary>What the game opens with may wait for an answer all the while.</summary>
    [Fact]
    public void Prizes_open_for_whoever_comes_back_before_the_game_has_begun_to_greet_him()
    {
        _game.OpenEvents();
        _game.Until(() => Root.VadevIdeveManager.IsChallengeActive);
        AddPrizes();
        _game.FirstCut = static address =>
        {
            SlowLine.Steady = address.EndsWith("/networkaccount/blocked_list", StringComparison.Ordinal) ? 30 : 0.05;
            return Cut.None;
        };
        _game.Open();
        _game.Tap("FriendsHomeTab");
        _game.Settle();
        _game.Tap("GamesHomeTab");
        _game.Until(() => Root.DialogManager.DialogStack.GetDialog<RewardsDialogViewModel>() is not null);
        Assert.False(Root.PopupEventsTriggersManager.IsStartOver);
    }

    [Fact]
    public void Prizes_that_nobody_can_fetch_open_once_and_show_when_the_connection_is_back()
    {
        _game.OpenEvents();
        _game.Until(() => Root.VadevIdeveManager.IsChallengeActive);
        Root.VadevIdeveUIManager.Seen.LastShownEventStartDialogChallengeId.Value = Root.VadevIdeveManager
            .VadevIdeveChallengeModel!
            .Id;
        AddPrizes();
        _game.NextCut = static url =>
            url.Contains("inventory_items/claim", StringComparison.Ordinal) ? Cut.Offline : Cut.None;
        _ = Root.EconomyManager.FetchCurrentUserInventory();
        _game.Until(() => Root.VadevIdeveManager.UnclaimedRewards.Count == 2);
        _game.Tap("GamesHomeTab");
        _game.ReadAllUntil(() => _game.Stage.HasText("Your prize is waiting"));
        _game.ReadAllUntil(() => !Root.DialogManager.HasDialogs);
        foreach (var tab in new[] { "FriendsHomeTab", "GamesHomeTab" })
        {
            _game.Tap(tab);
            _game.Settle();
            Assert.Null(Root.DialogManager.DialogStack.GetDialog<RewardsDialogViewModel>());
        }

        _game.NextCut = static _ => Cut.None;
        _game.Until(() => Root.DialogManager.DialogStack.GetDialog<RewardsDialogViewModel>() is not null);
        _game.Until(() => Root.VadevIdeveManager.UnclaimedRewards.Count == 0);
    }

    /// <summary>Whoever taps at once, before the partner has begun, doesn't begin a second one.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_news_of_the_event_leads_to_one_game(bool isAnswerLost)
    {
        _game.OpenEvents();
        _game.Until(() => Root.VadevIdeveManager.IsChallengeActive);
        if (isAnswerLost)
            _game.NextCut = static url =>
                url.EndsWith("/hqx/games", StringComparison.Ordinal) ? Cut.BeforeAnswer : Cut.None;
        ComeToNews();
        _game.Tap("SuperScoreStart/Play");
        _game.Until(() => Root.GameboardManager.IsAttachedTo(GameType.VadevIdeve));
        Assert.Single(Root.VadevIdeveManager.VadevIdeveGames);
    }

    [Theory]
    [InlineData("SuperScoreStart/Play")]
    [InlineData("SuperScoreStart/Later")]
    public void The_news_of_the_event_brings_a_game_though_it_takes_long_to_know_the_partners(string answer)
    {
        HoldUpPartners();
        _game.OpenEvents();
        ComeToNews();
        _game.Tap(answer);
        _game.Until(static () => Root.VadevIdeveManager.VadevIdeveGames.Any());
    }

    /// <param name="way">With the longer one somebody else is known before the practice partners.</param>
    [Theory]
    [InlineData(5)]
    [InlineData(15)]
    public void Whoever_looks_at_the_event_sees_that_partners_are_on_their_way_and_can_play_as_soon_as_one_is_known(
        double way
    )
    {
        const string Wheel = "SuperScoreHub/Play/Waiting";
        HoldUpPartners(way);
        _game.OpenEvents();
        _game.Tap("SuperScoreCard_01");
        _game.Until(() => _game.Stage.CanTap("SuperScoreHub/Play"));
        Assert.False(_game.CanPlaySuperScore());
        _game.Until(() => _game.Stage.Has(Wheel));
        _game.Until(static () => Root.VadevIdeveManager.Recommendations.Count > 0);
        _game.Stage.Run(0.5f);
        Assert.True(_game.CanPlaySuperScore());
        Assert.False(_game.Stage.Has(Wheel));
    }

    /// <summary>He may be shown first where the event stands.</summary>
    private void ComeToNews()
    {
        _game.Tap("GamesHomeTab");
        _game.Until(() =>
        {
            if (!Root.ActiveTooltipManager.HasRoom)
                _game.Back();
            return _game.Stage.Has("SuperScoreStart");
        });
    }

    /// <summary>Has all that tells of other players take long.</summary>
    /// <param name="way">Of what tells of practice partners.</param>
    private void HoldUpPartners(double way = 5) =>
        _game.FirstCut = address =>
        {
            SlowLine.Steady =
                address.Contains("users/matching_hqxids", StringComparison.Ordinal) ? way
                : address.Contains("users/discover_candidates", StringComparison.Ordinal) ? 5
                : 0.05;
            return Cut.None;
        };

    /// <summary>In later events the player has asked for no game, and for no reason to play one.</summary>
    [Fact]
    public void A_game_that_began_by_itself_can_be_declined()
    {
        _game.OpenEvents();
        _game.Until(() => Root.VadevIdeveManager.IsChallengeActive);
        Root.VadevIdeveUIManager.Seen.HasSeenStartFtue.Value = true;
        ComeToNews();
        _game.Tap("SuperScoreStart/Play");
        _game.Until(() => _game.Stage.CanTap("StartOfGame/Screen/Decline"));
        _game.Tap("StartOfGame/Screen/Decline");
        _game.Until(() => !Root.VadevIdeveManager.VadevIdeveGames.Any());
    }

    [Fact]
    public void Whoever_says_later_is_invited_and_hears_nothing_more_of_it()
    {
        _game.OpenEvents();
        _game.Until(() => Root.VadevIdeveManager.IsChallengeActive);
        ComeToNews();
        _game.Tap("SuperScoreStart/Later");
        _game.Until(() => Root.VadevIdeveManager.VadevIdeveGames.Any());
        var (player, id) = (Root.UserManager.CurrentUserId, Root.VadevIdeveManager.VadevIdeveGames.Single().Id);
        _game.Tap("GamesHomeTab");
        _game.Until(() => _game.Stage.HasText("wants to play with you"));
        ComeBackAfter(days: 3);
        _game.Until(() => Root.GamesManager.GetGame(id!.Value) is { IsGameOver: true });
        Assert.DoesNotContain(
            Root.GamesListManager.Sections.SelectMany(static list => Enumerable.Range(0, list.Count()), At),
            one => one is GameModel game && game.Id == id
        );
        _game.Backend.Do(call => Assert.Equal(0, new PlayerRecord(call, player).Games));

        static object? At(GamesListSectionModel list, int index) => list.GetItemAtIndex(index);
    }

    /// <summary>Such a game waits three days, and not two weeks as others.</summary>
    [Fact]
    public void A_game_says_how_long_it_waits_and_is_told_of_when_it_has_waited_too_long()
    {
        var game = BeginGame();
        _game.PlayWord(game);
        _game.PlayWord(game);
        _game.Until(() =>
        {
            _game.Backend.Do(call => call.Feature<Schedule>().Hasten(call, "partners.move"));
            return game.Moves.Count == 4;
        });
        var name = game.Opponent!.DisplayName;
        ComeBackAfter(days: 2.5);
        _game.Until(() => _game.Stage.HasText("11 hours left to move"));
        ComeBackAfter(days: 1);
        _game.Until(() => Root.InboxScreenUIManager.SortedMessages.Any(IsAboutTime));
        Root.InboxScreenUIManager.ShowInboxScreen();
        _game.Until(() => _game.Stage.HasText($"Time ran out against {name}"));

        static bool IsAboutTime(InboxMessageModel message) =>
            message.Id.StartsWith("timed_out", StringComparison.Ordinal);
    }

    /// <summary>Whoever is asked for a game may be asked for one of these, and its surprises are explained on the board.</summary>
    [Fact]
    public void It_can_be_chosen_for_a_new_game()
    {
        _game.OpenEvents();
        _game.Until(() => Root.VadevIdeveManager.IsChallengeActive);
        _game.Until(() => Root.OpenPracticePartnersManager.NextBotUser is not null);
        var partner = Root.OpenPracticePartnersManager.NextBotUser!;
        Root.DialogManager.SpawnDialogWithData<CreateGameDialogViewModel>(partner, GameCreateType.Discover);
        _game.TapText("Super score");
        _game.Tap("CreateGameDialog/Play");
        _game.Until(() => Root.GameboardManager.IsAttachedTo(GameType.VadevIdeve));
        GameEventBus.Instance.Dispatch(new MysteryMeldedTileLogPressEvent());
        _game.Until(() => _game.Stage.HasText("Powerhouse"));
    }

    /// <summary>Whoever comes by the card hasn't read the invitation.</summary>
    [Fact]
    public void Hints_about_surprises_point_at_one()
    {
        _game.OpenEvents();
        _game.Until(() => Root.VadevIdeveManager.IsChallengeActive);
        ((ProtoDatabase)Root.Plenk.Get<IProtoDatabase>()!).Add([
            new ProtoPopupTriggerConfig { Id = "OnEnterGameboard", PopupPriority = ["VadevIdeveBoardFtue"] },
        ]);
        _game.BeginSuperScore();
        _game.Until(() => _game.Stage.HasText("Squares with a “?” hide a surprise for whoever lays a tile there."));
        AssertPointsAtSurprise("Surprise");
        var game = (GameModel)BoardPlay.Board.Simulation.Game;
        while (!_game.Stage.HasText("Hold a “?” to see what may be under it."))
        {
            Assert.NotNull(_game.PlayWord(game));
            _game.AwaitTurn(game);
            _game.Stage.Run(1);
        }
        AssertPointsAtSurprise("TapAndHold");

        void AssertPointsAtSurprise(string hint)
        {
            var place = _game.Stage.Find(hint);
            var square = place.Above<GameboardViewModel>()!.Board!.GetCoordForWorldPosition(place.Place.Position);
            var simulation = BoardPlay.Board.Simulation;
            Assert.Equal(BoardBonusTileType.BoardBonusMysteryTile, simulation.GetBonusTileTypeAtCoord(square));
            Assert.False(simulation.IsOccupied(square));
        }
    }

    [Fact]
    public void Whoever_has_enough_of_its_games_reads_after_another_one_why_it_must_wait()
    {
        AllowGames(0);
        _game.OpenEvents();
        _game.Until(() => Root.VadevIdeveManager.IsChallengeActive);
        _game.Until(() => Root.OpenPracticePartnersManager.NextBotUser is not null);
        var partner = Root.OpenPracticePartnersManager.NextBotUser!.HqxId;
        _ = Root.GameUIManager.StartCreateGameFlow(partner, GameCreateType.Discover);
        _game.Until(() => BoardPlay.IsIdle);
        _game.Tap("More");
        _game.Tap("Resign");
        _game.TapText("Resign");
        _game.TapText("Play super score");
        _game.Until(() => _game.Stage.HasText("You have enough super-score games for now. Finish one first."));
        // Nobody has laid a word.
        Assert.False(_game.Stage.Has("BestTitle"));
    }

    [Fact]
    public void Whoever_has_free_helpers_reads_that_they_cost_there()
    {
        _game.OpenEvents();
        _game.Until(() => Root.VadevIdeveManager.IsChallengeActive);
        var player = Root.UserManager.CurrentUserId;
        _game.Backend.Do(call =>
            call.Feature<Wallet>().Give(call, player, "mystery_box_word_finder_15m", "a free quarter of an hour")
        );
        Root.EconomyManager.FetchCurrentUserInventory();
        _game.Until(() => Root.TimedPowerUpManager.ActiveTimedPowerupTypes.Any());
        Root.DialogManager.SpawnDialogWithData<TimedPowerupsSummaryDialogViewModel>();
        _game.Until(() => _game.Stage.HasText("In super-score games you pay as usual."));
    }

    [Fact]
    public void Whoever_has_found_it_himself_hears_no_news_of_it_but_that_it_is_his_turn()
    {
        AllowGames(1);
        BeginGame();
        string[] untrue = ["Super score is here!", "No moves left"];
        string? heard = null;
        _game.Stage.Passed += () => heard ??= untrue.FirstOrDefault(_game.Stage.HasText);
        _game.PlayWord((GameModel)BoardPlay.Board.Simulation.Game);
        // The partner takes his time.
        _game.Backend.Do(static call =>
            call.Data.Run($"update later set time = time + 1000000 where name = 'partners.move'")
        );
        _game.Until(() =>
        {
            if (_game.Stage.CanTap("EventsHomeTab"))
                return true;
            _game.Back();
            _game.Settle();
            return false;
        });
        _game.Tap("EventsHomeTab");
        _game.Tap("SuperScoreCard_01");
        _game.Until(() => _game.Stage.HasText("You can’t have any more games right now. The others are thinking."));
        _game.Backend.Do(static call => call.Feature<Schedule>().Hasten(call, "partners.move"));
        _game.Until(() => _game.Stage.HasText("A game is waiting for your move."));
        Assert.Null(heard);
    }

    [Fact]
    public void Whoever_leaves_his_first_game_at_once_isnt_told_that_there_are_such_games()
    {
        BeginGame();
        _game.Tap("Header/Back");
        _game.UntilHome();
        _game.Stage.Run(3);
        Assert.False(_game.Stage.HasText("Super score is here!"));
    }

    /// <summary>Who has played in one event hears of the next one too, from its beginning to its end.</summary>
    [Fact]
    public void Each_event_says_that_it_begins_ends_soon_and_has_ended()
    {
        _game.OpenEvents();
        for (var number = 1; number <= 2; number++)
        {
            ReadNewsUntil("Super score is here!");
            _game.Tap("SuperScoreStart/Play");
            _game.Until(() => BoardPlay.IsIdle || _game.Stage.CanTap("StartOfGame/Screen/Body/Panel/Footer/Accept"));
            if (!BoardPlay.IsIdle)
                _game.Tap("StartOfGame/Screen/Body/Panel/Footer/Accept");
            _game.Until(() => Root.GameboardManager.IsAttachedTo(GameType.VadevIdeve));
            _game.PlayWord((GameModel)BoardPlay.Board.Simulation.Game);
            ComeBackAfter(days: 5);
            ReadNewsUntil("Super score ends soon");
            ComeBackAfter(days: 2);
            ReadNewsUntil("That was super score");
            ComeBackAfter(days: 7);
        }
    }

    private static TestGame NewGame(BackendContent content) =>
        new(content, new DateTimeOffset(2026, 3, 10, 12, 0, 0, TimeSpan.Zero));

    /// <summary>At once, from the first start on.</summary>
    private void AllowGames(int most)
    {
        _game.Dispose();
        _game = NewGame(TestContent.WithRow("SuperScoreRules", "MostGames", most));
    }

    private GameModel BeginGame()
    {
        _game.OpenEvents();
        _game.Until(() => Root.VadevIdeveManager.IsChallengeActive);
        _game.BeginSuperScore();
        _game.Until(() => Root.GameboardManager.IsAttachedTo(GameType.VadevIdeve));
        return (GameModel)BoardPlay.Board.Simulation.Game;
    }

    private void ComeBackAfter(double days)
    {
        _game.Close();
        _game.Clock.Jump(TimeSpan.FromDays(days));
        _game.Open();
        _game.Until(() => _game.Stage.Has("GamesHomeTab"));
    }

    /// <summary>Each look at the games may bring one piece of news.</summary>
    private void ReadNewsUntil(string title) =>
        _game.Until(() =>
        {
            if (_game.Stage.HasText(title))
                return true;
            if (!_game.Stage.CanTap("StandingsHomeTab"))
                _game.Back();
            else
            {
                _game.Stage.Tap("StandingsHomeTab");
                _game.Stage.Run(0.5f);
                if (_game.Stage.CanTap("GamesHomeTab"))
                    _game.Stage.Tap("GamesHomeTab");
            }
            _game.Stage.Run(2);
            return false;
        });
}
