/*
 * Plays solo games on the real board, by taps on the stage and by calls on the board's state, and
 * compares what is shown with the game model, the wallet and the counts that were told. Enter
 * opens a game and normally waits until the opponent's first word has been seen. Pass and PlayWord
 * then make one move each, and UntilState moves the clock on until the board reaches a state.
 * Tests that cut the line or provoke a refusal open a RecordedLog beforehand, because errors
 * logged without one are held against the test. The app, its back end and the told counts all hang
 * on _player, which xUnit makes anew for each case.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Solo;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Solo;

/// <summary>Games on the board, with what may come between.</summary>
public sealed class SoloBoardTest : IDisposable
{
    /// <summary>
    /// It isn't readonly because one test replaces it with a player who has other content. Dispose
    /// then ends the replacement.
    /// </summary>
    private SoloPlayer _player = new();

    public void Dispose() => _player.Dispose();

    private TestApp App => _player.App;

    /// <summary>
    /// It is looked up at each use, as the active board can change between games. It may be read
    /// once Enter has run.
    /// </summary>
    private static GameboardViewModel Board => GameboardViewModel.LastActiveGameboard!;

    [Fact]
    public void Who_buys_another_move_has_one_more_word_and_who_refuses_it_has_lost()
    {
        var game = Enter(0);
        var coins = App.Get<EconomyManager>().CoinBalance;
        // A game gives the player five moves, so five passes use them up and bring the offer of
        // another one.
        for (var left = 5; left > 0; left--)
            Pass();
        UntilState(GameboardUIState.DesperateBuy);
        App.Run(1);
        // The way to refuse appears late. After one second it must not be there yet.
        Assert.False(App.Stage.Has("GiveUp"));
        App.Run(2);
        App.Stage.Tap("Buy");
        UntilState(GameboardUIState.Idle);
        // The last move is the opponent's pass, his answer to the move that was bought. The move
        // itself is still to be played, so the count says 1.
        Assert.Equal((MoveType.Pass, "1 move left"), (game.LastMoveType, App.Stage.Text("MovesLeft/Count")));
        Assert.Equal(coins - 20, App.Get<EconomyManager>().CoinBalance);

        Pass();
        UntilState(GameboardUIState.DesperateBuy);
        App.Run(1);
        // The second offer in a game costs more than the first: 30 coins after 20.
        Assert.Equal("30", App.Stage.Text("Buy/Text"));
        App.Stage.Tap("GiveUp");
        UntilState(GameboardUIState.EndOfGame);
        App.Run(1);
        Assert.True(App.Stage.HasText("Play again"));
        // The order counts: the first offer is seen and bought at 20, the second is seen at 30 and
        // refused, which tells no click.
        Assert.Equal(
            [("view", 20L), ("click", 20L), ("view", 30L)],
            _player
                .Told.Counts.Where(static one => one.Name == "desperate_buy_extra")
                .Select(static one => (one.Taxonomy.Kingdom, one.Value))
        );
        Assert.Contains(_player.Told.Counts, static one =>
            one is { Name: "currency", Taxonomy.Clazz: "rematch_available_cost" }
        );
        Assert.Contains(_player.Told.Counts, static one =>
            one is { Value: > 0 and < 60, Taxonomy: { Kingdom: "gameboard", Phylum: null, Clazz: "fast_solo_series" } }
        );
        // The opponent passes once, for the move that was bought.
        var answers = game.Moves.Where(move => move?.UserId == game.Opponent!.HqxId).ToList();
        var counted = _player.Told.Counts.Where(static one => one.Taxonomy.Phylum == "gameboard_bot_move").ToList();
        // Each move of the opponent is told once, in order, with its index as the value.
        Assert.Equal(answers.Select(static move => (long?)move!.MoveIndex), counted.Select(static one => one.Value));
        Assert.Single(counted, static one => one.Taxonomy is { Clazz: "pass", Family: "pass" });
        // Two fields are joined so that one pattern can check both. "1 2 - 3 4 | 56" and "A,B|"
        // would become "1 2 - 3 4 | 56: A,B|", which matches. The first answer is taken because it
        // is a word, while the pass comes last.
        Assert.Matches(
            @"^\d+ \d+ - \d+ \d+ \| \d+: [A-Z](,[A-Z])*\|$",
            $"{counted[0].Taxonomy.Clazz}: {counted[0].Taxonomy.Family}"
        );
        Assert.Equal(
            answers.Select(static move => (long?)move!.Points),
            _player
                .Told.Counts.Where(static one => one.Taxonomy.Phylum == "word_score_bot")
                .Select(static one => one.Value)
        );
        Assert.Contains(_player.Told.Counts, static one => one.Taxonomy.Phylum == "retry_move");
    }

    /// <summary>
    /// The app learns that it is offline either in the moment when the request is lost, or only
    /// after it has told the player that the purchase is on its way. Both must end in the same
    /// single message.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_loses_the_connection_while_he_buys_a_move_is_told_once(bool isKnownAtOnce)
    {
        using var log = new RecordedLog();
        Enter(0);
        for (var left = 5; left > 0; left--)
            Pass();
        UntilState(GameboardUIState.DesperateBuy);
        App.Run(3);
        App.Answers.Lost = _ =>
        {
            // This runs when a request is lost. In the first case the app goes offline right here,
            // in the second it still believes that it is online.
            App.IsOnline.Value = !isKnownAtOnce;
            return Loss.Request;
        };
        App.Stage.Tap("Buy");
        if (!isKnownAtOnce)
        {
            App.Until(() => App.Stage.HasText("On its way") || Tick());
            App.IsOnline.Value = false;
        }
        App.Until(() => App.Stage.HasText("No connection"));
        // Two more seconds give a second message the time to appear, which the next line rules
        // out.
        App.Run(2);
        Assert.False(App.Stage.HasText("That didn’t work") || App.Stage.HasText("On its way"));
    }

    [Fact]
    public void The_board_knows_a_move_that_came_while_it_opened()
    {
        Enter(0, isSlow: true);
        // Enter has wound the simulation back before the board opened, so the one move found here
        // is the opponent's first, which the board had to catch up on.
        Assert.Single(Board.Simulation!.MoveHistories);
    }

    [Fact]
    public void The_words_of_a_game_show_the_opponents_face_from_the_board()
    {
        _ = App.Get<SoloChallengeDLCSystem>();
        Enter(0);
        var face = App.Stage.Find("BotFace").Get<Picture>()!.Sprite;
        App.Get<DialogManager>().SpawnDialogWithData<WordsPlayedDictionaryViewModel>();
        App.Until(() => App.Stage.Has("WordPlayed_02/Opponent"));
        App.Run(1);
        // The name is checked as well, since the comparison below would also hold if both places
        // showed the same wrong picture.
        Assert.EndsWith("bot_pic_index_0", face!.Name, StringComparison.Ordinal);
        Assert.Equal(face, App.Stage.Find("WordPlayed_02/Opponent").Get<Picture>()!.Sprite);
    }

    [Fact]
    public void Whose_last_move_got_lost_can_have_another_one()
    {
        using var log = new RecordedLog();
        var game = Enter(0);
        // Four passes leave one move. The line is cut before that one is played, so its request
        // never reaches the back end.
        for (var left = 5; left > 1; left--)
            Pass();
        UntilState(GameboardUIState.Idle);
        App.Connection.NextCut = static _ => Cut.BeforeRequest;
        Pass();
        UntilState(GameboardUIState.DesperateBuy);
        App.Run(3);
        // The offer comes although the last pass hasn't been sent. Buying has to work with that
        // move still waiting.
        Assert.True(game.HasPendingMove);
        App.Connection.NextCut = static _ => Cut.None;
        App.Stage.Tap("Buy");
        UntilState(GameboardUIState.Idle);
        Assert.Equal("1 move left", App.Stage.Text("MovesLeft/Count"));
    }

    /// <summary>The back end hears of it, and its answers are lost, or it hears of it only later.</summary>
    [Theory]
    [InlineData("Buy", Loss.Answer)]
    [InlineData("Buy", Loss.Request)]
    [InlineData("GiveUp", Loss.Answer)]
    [InlineData("GiveUp", Loss.Request)]
    public void What_the_player_wants_of_the_offer_comes_by_itself_when_nobody_answers(string wish, Loss loss)
    {
        using var log = new RecordedLog();
        Enter(0);
        var coins = App.Get<EconomyManager>().CoinBalance;
        for (var left = 5; left > 0; left--)
            Pass();
        UntilState(GameboardUIState.DesperateBuy);
        App.Run(3);
        // Requests other than put_games get through, so nothing but the answer to the offer is
        // disturbed.
        App.Answers.Lost = request => request.RequestId == "put_games" ? loss : Loss.Nothing;
        App.Stage.Tap(wish);
        App.Until(() => App.Stage.HasText("On its way") || Tick());
        // From here on requests arrive again. The player doesn't repeat his wish, he just closes
        // the message, and the app has to send it once more by itself.
        App.Answers.Lost = null;
        App.Stage.Tap(text: "OK");
        UntilState(wish == "Buy" ? GameboardUIState.Idle : GameboardUIState.EndOfGame);
        App.Run(1);
        Assert.False(App.Stage.Has("GiveUp"));
        // With Loss.Answer the back end has already acted when the wish comes a second time. A
        // balance lower by exactly 20 shows that it was paid once, and refusing costs nothing.
        Assert.Equal(wish == "Buy" ? coins - 20 : coins, App.Get<EconomyManager>().CoinBalance);
    }

    /// <summary>Its time is over, or the player has refused it on another device.</summary>
    [Fact]
    public void When_an_offer_ends_elsewhere_the_result_follows_and_not_the_offer_again()
    {
        var game = Enter(0);
        for (var left = 5; left > 0; left--)
            Pass();
        UntilState(GameboardUIState.DesperateBuy);
        App.Run(3);
        // The fifth pass must have arrived first, because the offer is closed on the stored game,
        // which would otherwise lack that move.
        App.Until(() => !game.HasPendingMove);
        MoveData end = null!;
        App.Backend.Do(call =>
        {
            var stored = call.Feature<GameStore>().Find(call, game.Id!.Value)!;
            call.Feature<MoveOffers>().Close(call, stored);
            // Closing the offer leaves the move that ends the game as the last one stored. It is
            // handed to the app below as a message.
            end = stored.Moves[^1];
        });
        GameEventBus.Instance.Dispatch(
            new GameMessageReceivedHubletEvent(
                new() { GameEvent = HubletHqxGameMessageResponse.MoveAddEvent, Data = new(end) }
            )
        );
        Assert.False(game.IsOutOfSync);
        RunUntil(() =>
        {
            // The condition is checked before the clock first moves, so the message must have
            // taken the board out of the offer at once, and the offer may not return in any later
            // step.
            Assert.NotEqual(GameboardUIState.DesperateBuy, Board.CurrentState);
            return Board.CurrentState == GameboardUIState.EndOfGame;
        });
        App.Run(1);
        Assert.True(App.Stage.HasText("Play again"));
    }

    /// <param name="isKnown">The back end has heard of the scene, and the line breaks only when the player closes it.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_has_seen_the_scene_gets_his_move_without_another_one(bool isKnown)
    {
        using var log = new RecordedLog();
        for (var lost = 0; lost < 2; lost++)
            Lose();
        Enter(0);
        for (var left = 5; left > 0; left--)
            Pass();
        UntilState(GameboardUIState.DesperateBuy);
        App.Run(3);
        App.Stage.Tap("Watch");
        App.Until(() => App.Stage.Has("AdScreen/Room") || Tick());
        // In this case the line breaks as soon as the scene is open, so the back end can't hear
        // that it was watched.
        if (!isKnown)
            App.Connection.NextCut = static _ => Cut.BeforeRequest;
        App.Run(11);
        // It is his before he closes the scene, as he may end the game there.
        if (isKnown)
            App.Until(() => IsMoveOwed || Tick());
        // Now the line is cut in both cases, so closing the scene can't be reported either.
        App.Connection.NextCut = static _ => Cut.BeforeRequest;
        App.Stage.Tap("AdScreen/Close");
        App.Until(() => App.Stage.HasText(isKnown ? "On its way" : "Your move is waiting") || Tick());
        App.Connection.NextCut = static _ => Cut.None;
        App.Stage.Tap(text: "OK");
        // If the back end didn't know of the scene, the player has to ask for his move himself
        // once the line is back. Otherwise it comes after the OK.
        if (!isKnown)
        {
            App.Run(1);
            App.Stage.Tap(text: "Take your move");
        }
        UntilState(GameboardUIState.Idle);
        Assert.Equal("1 move left", App.Stage.Text("MovesLeft/Count"));
        // The debt must be gone once the move is there, or the player could claim it a second
        // time.
        Assert.False(IsMoveOwed);
    }

    /// <summary>
    /// True while the app still has to give the player a move for a scene that he watched from this
    /// offer.
    /// </summary>
    private bool IsMoveOwed =>
        App.Get<WatchToEarnUIManager>().IsOwed(WatchToEarnSurfacingPoint.SoloChallengeDesperateBuy);

    /// <summary>
    /// Stands behind "||" in a condition for App.Until. If the left side is false, the clock moves
    /// on by half a second, and the false returned here makes the wait go on. Without it the clock
    /// would not be moved by the condition.
    /// </summary>
    private bool Tick()
    {
        App.Run(0.5);
        return false;
    }

    /// <summary>
    /// Resigns, then closes the result and leaves the board, so that Enter can begin another game
    /// in the same app.
    /// </summary>
    private void Lose()
    {
        Enter(0);
        Board.GameboardState!.PlayResignMove();
        UntilState(GameboardUIState.EndOfGame);
        App.Run(1);
        App.Get<DialogManager>().ForceCloseAllDialogs();
        App.Get<GameboardManager>().Deactivate();
    }

    [Fact]
    public void Three_wins_in_a_row_make_three_tiles_of_the_next_game_better()
    {
        for (var goal = 0; goal < 3; goal++)
            _player.Beat(goal);
        var game = Enter(3);
        var better = Board.GameboardState!.Tiles.Where(tile => tile.Value.Tile!.IsStreaksTileBoosted).ToList();
        // Three tiles with 3 points more each add up to 9, and 9 / 3 gives the second 3.
        Assert.Equal(
            (3, 3),
            (
                better.Count,
                Board.GameboardState.Simulation.GetLocalPlayerTileRack().Tiles.Sum(tile => tile.BoostPoints) / 3
            )
        );
        Assert.True(App.Stage.HasText("+3"));
        while (!game.IsGameOver)
            PlayWord();
        UntilState(GameboardUIState.EndOfGame);
        var rack = Board.Simulation!.GetLocalPlayerTileRack().Tiles;
        var kept = rack.Count(static tile => tile.IsStreaksTileBoosted);
        // Boosted tiles still on the rack when the game ends count as not played. With one left
        // over, the text is "3, 2".
        Assert.Equal(
            [($"3, {3 - kept}", 3L)],
            _player
                .Told.Counts.Where(static one => one.Name == "game_completion_plus")
                .Select(static one => (one.Taxonomy.Genus, one.Value))
        );
        Assert.False(game.IsOutOfSync);
    }

    /// <summary>
    /// In the first case two earlier wins and the one played here make three, so the flame goes
    /// from 0 to 1. In the second the three are complete beforehand, and resigning takes it from 1
    /// to 0.
    /// </summary>
    [Theory]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void A_flame_grows_with_the_last_win_of_three_in_a_row_and_shrinks_when_the_row_breaks(int wins, bool isWon)
    {
        for (var goal = 0; goal < wins; goal++)
            _player.Beat(goal);
        var game = Enter(wins);
        while (isWon && !game.IsGameOver)
            PlayWord();
        if (!isWon)
            Board.GameboardState!.PlayResignMove();
        UntilState(GameboardUIState.EndOfGame);
        App.Until(() => App.Stage.Has("Streak"));
        // The result first shows the flame as it was before this game. Six seconds later the
        // change has played out.
        Assert.Equal(isWon ? 0 : 1, Flame);
        App.Run(6);
        Assert.Equal(isWon ? 1 : 0, Flame);
    }

    /// <summary>
    /// The flame is measured by its width: 0 when it is out, 1 when it burns fully.
    /// </summary>
    private float Flame => App.Stage.Stage.Find("Result")!.Find("Lit")!.Place.LocalScale.X;

    [Fact]
    public void Where_wins_in_a_row_have_levels_each_makes_the_next_game_easier()
    {
        // The player made with the test instance is ended first, as the field is about to hold
        // another one with changed levels.
        _player.Dispose();
        const string levels = """
            {"enabled": true, "win_threshold": 1, "levels": [
                {"bonus_tiles": 2, "bonus_points": 4}, {"bonus_tiles": 5, "bonus_points": 6}]}
            """;
        _player = new(TestContent.With(("lxo3_solo_series_ladders", "streaks", levels)));
        _player.Beat(0);
        _player.Beat(1);
        var game = Enter(2);
        var better = Board.Simulation!.GetLocalPlayerTileRack().Tiles.Where(tile => tile.IsStreaksTileBoosted);
        // With a threshold of 1, the first win reaches the first level and the second win the
        // next, so five tiles get 6 points each. The first level alone would give two tiles of 4.
        Assert.Equal([6, 6, 6, 6, 6], better.Select(static tile => tile.BoostPoints));
        PlayWord();
        UntilState(GameboardUIState.Idle);
        // The back end has to reckon with the same levels as the app, or the points of this word
        // would put the two at odds.
        Assert.False(game.IsOutOfSync);
        Board.GameboardState!.PlayResignMove();
        App.Until(() => _player.Sequence.SequenceChallengeModel.IsStreakNewlyBroken);
    }

    [Fact]
    public void Once_in_a_turn_a_boost_makes_three_tiles_count_more()
    {
        var game = Enter(0);
        App.Stage.Tap("TileBoost");
        // The first tap leads to an explanation, and the boost is used from there. Later taps act
        // directly.
        RunUntil(() => App.Stage.HasText("Try it"));
        App.Stage.Tap(text: "Try it");
        App.Run(2);
        // The player starts with three boosts, so two are left after the first.
        Assert.Equal((3, 2), (CountBoosted(), Boosts.Uses));
        App.Stage.Tap("TileBoost");
        App.Run(1);
        Assert.True(App.Stage.HasText("You’ve already boosted your tiles this turn."));
        // The second tap in the same turn explains itself and uses nothing up.
        Assert.Equal(2, Boosts.Uses);
        PlayWord();
        UntilState(GameboardUIState.Idle);
        App.Stage.Tap("TileBoost");
        App.Run(2);
        Assert.Equal(1, Boosts.Uses);
        PlayWord();
        UntilState(GameboardUIState.Idle);
        Assert.False(game.IsOutOfSync);
    }

    [Fact]
    public void One_boost_is_used_in_one_game_also_without_a_connection()
    {
        using var log = new RecordedLog();
        Enter(0);
        Board.GameboardState!.PlayResignMove();
        App.Run(1);
        App.Get<DialogManager>().ForceCloseAllDialogs();
        App.Get<GameboardManager>().Deactivate();
        // To a weekend, which has a second ladder.
        App.Skip(TimeSpan.FromDays(4));
        _player.Fetch();
        // Two of the three boosts are taken away in the back end, so one is left for two games.
        // The app learns of it by fetching the inventory afterwards.
        App.Backend.Do(call =>
            call.Feature<Wallet>()
                .Take(call, App.Get<UserManager>().CurrentUser!.HqxId, "tile_boost_powerup", 2, "test")
        );
        App.Get<EconomyManager>().FetchCurrentUserInventory();
        App.Run(1);
        SoloChallengeSequence[] sequences = [_player.Sequence, _player.Solo.ActiveFlashSoloChallenges.Single()];
        // The list is filled here, once. Left as a query, it would create new games each time it
        // is gone through.
        var games = sequences
            .Select(one => App.Wait(_player.Screens.CreateGame(0, one.SoloChallenges[0], showGameboard: false))!)
            .ToList();
        // An Id above 0 shows that the opponent's first move has come from the back end. Both
        // games need that before the line is cut, as no opponent answers after that.
        foreach (var game in games)
            App.Until(() => game is { IsLocalPlayersTurn: true, LastMove.Id: > 0 });
        App.Connection.NextCut = static _ => Cut.Offline;
        App.IsOnline.Value = false;
        foreach (var game in games)
        {
            var simulation = App.Wait(App.Get<GameboardManager>().PreloadGame(game, showErrorDialogs: true))!;
            App.Get<GameboardManager>().ActivateGame(simulation, new GameboardNavigationRouteParameters(game));
            UntilState(GameboardUIState.Idle);
            App.Wait(App.Get<TileBoostManager>().UseOrBuy());
            // The first game takes the one boost there is. In the second nothing is left, and
            // without a connection none can be bought, so no tile changes.
            Assert.Equal(game == games[0] ? 3 : 0, CountBoosted());
            Assert.Equal(0, App.Get<PowerupManager>().GetRemainingUses("tile_boost_powerup"));
            PlayWord();
        }
        App.Connection.NextCut = static _ => Cut.None;
        App.IsOnline.Value = true;
        App.Run(10);
        App.Wait(App.Get<MovesManager>().SendPendingActions(games[0]));
        App.Run(10);
        // Two moves are the opponent's first and the player's word, so the words played offline
        // have reached the back end in both games.
        Assert.All(games, static game => Assert.True(game.ServerMovesCount >= 2));
    }

    [Fact]
    public void An_opponent_who_has_moved_thinks_no_more_while_the_player_reads()
    {
        Enter(0);
        PlayWord();
        UntilState(GameboardUIState.Thinking);
        App.Stage.Tap("More");
        App.Run(1);
        App.Stage.Tap("Dictionary");
        // The opponent has long finished when this minute is over. The single count below shows
        // that the app didn't keep asking him meanwhile.
        App.Run(60);
        Assert.Single(_player.Told.Counts, static one => one.Taxonomy.Phylum == "retry_move");
        App.Get<BackButtonManager>().BackButtonStack.OnBackButton();
        UntilState(GameboardUIState.AnimatingOpponentMove);
    }

    [Fact]
    public void What_the_opponent_plays_is_seen_only_after_he_has_thought()
    {
        Enter(0);
        PlayWord();
        var seen = App.Stage.Text("Opponent/Points");
        var patience = new Patience();
        // Steps of 0.05 are finer than those of RunUntil, and the points are compared before each,
        // so a score that shows up early is noticed.
        while (Board.CurrentState != GameboardUIState.AnimatingOpponentMove)
        {
            Assert.False(patience.IsOver(), $"It stays in {Board.CurrentState}");
            Assert.Equal(seen, App.Stage.Text("Opponent/Points"));
            App.Run(0.05);
        }
        UntilState(GameboardUIState.Idle);
        Assert.NotEqual(seen, App.Stage.Text("Opponent/Points"));
    }

    [Fact]
    public void Whoever_falls_behind_in_the_third_game_is_reminded_of_boosts()
    {
        var reminder = App.Get<TileBoostHints>().Popups.Single(static popup => popup.Key == "TileBoostPowerupReminder");
        App.Get<TileBoostManager>().ShowFtueTooltip();
        for (var games = 1; games <= 3; games++)
        {
            Enter(0);
            for (var moves = 0; moves < 2; moves++)
            {
                // The reminder must stay away before each pass. After the second one it may come
                // in the third game, and not in the two before.
                Assert.False(App.Wait(reminder.ShouldShow()));
                Pass();
                UntilState(GameboardUIState.Idle);
            }
            Assert.Equal(games == 3, App.Wait(reminder.ShouldShow()));
            // The third game stays open, since the reminder is shown on its board.
            if (games == 3)
                break;
            Board.GameboardState!.PlayResignMove();
            UntilState(GameboardUIState.EndOfGame);
            App.Run(1);
            App.Get<DialogManager>().ForceCloseAllDialogs();
            App.Get<GameboardManager>().Deactivate();
        }
        Assert.NotNull(reminder.Show());
        App.Run(1);
        Assert.True(App.Stage.HasText("Want a better result? 3 of your tiles can be worth 3 points more each."));
        // Once shown, it doesn't ask to be shown again, though the player is still behind.
        Assert.False(App.Wait(reminder.ShouldShow()));
    }

    [Fact]
    public void Without_a_boost_the_tap_buys_one()
    {
        Enter(0);
        // This empties the stock that the app knows of, so the tap has to buy a boost for 20
        // coins.
        Boosts.Uses = 0;
        var coins = App.Get<EconomyManager>().CoinBalance;
        App.Stage.TapOn("TileBoost", new(0.5f), 2);
        App.Run(2);
        Assert.Equal((3, coins - 20), (CountBoosted(), App.Get<EconomyManager>().CoinBalance));
    }

    /// <summary>
    /// Ice can also be laid offline. The connection returns before the first pass, as the
    /// opponent's answers come from the back end.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_opponent_plays_beside_the_ice_for_two_turns(bool isOnline)
    {
        var game = Enter(0);
        App.IsOnline.Value = isOnline;
        Freeze();
        // A copy is kept because the squares are gone from the manager after two turns, while the
        // last move must still be compared with them.
        var ice = Ice.FrozenSquares.ToHashSet();
        Assert.Equal(
            (5, 2, 2),
            (ice.Count, Ice.TurnsLeft, App.Get<PowerupManager>().GetRemainingUses(PowerupType.TileFreeze))
        );
        App.IsOnline.Value = true;
        for (var left = 1; left >= 0; left--)
        {
            Pass();
            UntilState(GameboardUIState.Idle);
            // After the first pass one turn and all five squares are left (1 * 5), after the
            // second neither (0 * 5).
            Assert.Equal((left, left * 5), (Ice.TurnsLeft, Ice.FrozenSquares.Count()));
            Assert.DoesNotContain(Board.Simulation!.LastMoveHistory!.PieceMoves, piece => ice.Contains(piece.Coord));
        }
        // Fresh ice can be laid once the old has melted, and it lasts two turns again.
        Freeze();
        Assert.Equal((2, false), (Ice.TurnsLeft, game.IsOutOfSync));
    }

    [Fact]
    public void Ice_that_the_back_end_refuses_goes_again()
    {
        using var log = new RecordedLog();
        Enter(0);
        App.Backend.Do(call =>
        {
            // The back end loses all three, but the app isn't told. It therefore lays the ice and
            // has to take it back when the purchase of the turn is refused.
            var player = App.Get<UserManager>().CurrentUser!.HqxId;
            call.Feature<Wallet>().Take(call, player, "tile_freeze_product", 3, "test");
        });
        Freeze();
        App.Run(1);
        Assert.Equal((TileFreezeState.Usable, 0), (Ice.State, Ice.FrozenSquares.Count()));
    }

    [Fact]
    public void Where_ice_lies_already_by_another_device_the_player_sees_that()
    {
        var game = Enter(0);
        int[][] there =
        [
            [0, 0],
            [1, 0],
            [0, 1],
        ];
        App.Backend.Do(call =>
        {
            var stored = call.Feature<GameStore>().Find(call, game.Id!.Value)!;
            var rule = stored.Data.ExtraRules!.Find(static rule => rule.TileFreezeRule is not null)!.TileFreezeRule!;
            // The ice begins at the current count of moves, so both its turns are still to come
            // when the app learns of it.
            rule.TileFreezeInfo = [new() { StartTurn = stored.Moves.Count, CoordinateList = [.. there] }];
            call.Feature<GameStore>().Save(call, stored);
        });
        using var expected = new RecordedLog();
        Freeze();
        // The player's own ice would cover five squares. Three show that the board has taken over
        // what the back end holds.
        RunUntil(() => Ice.FrozenSquares.Count() == there.Length);
        // His own attempt costs nothing: all three uses are still there.
        Assert.Equal((3, 2), (App.Get<PowerupManager>().GetRemainingUses(PowerupType.TileFreeze), Ice.TurnsLeft));
    }

    private TileFreezeManager Ice => App.Get<TileFreezeManager>();

    /// <summary>
    /// Handles the first use, which begins with an explanation, as well as later ones. Hints are
    /// closed before the ice is laid, and one that follows it is closed too, so that the next tap
    /// meets the board.
    /// </summary>
    private void Freeze()
    {
        App.Stage.Tap("TileFreeze");
        RunUntil(() => App.Stage.Has("Freeze") || App.Stage.HasText("Try it"));
        if (!App.Stage.Has("Freeze"))
            App.Stage.Tap(text: "Try it");
        while (App.Stage.Has("Tooltip"))
            CloseHint();
        App.Stage.Tap("Freeze");
        App.Run(1);
        if (App.Stage.Has("Tooltip"))
            CloseHint();
    }

    /// <summary>
    /// The waits give the hint time to take the tap and then to go, before the caller looks for
    /// another one.
    /// </summary>
    private void CloseHint()
    {
        App.Run(1);
        App.Stage.Tap("Frame");
        App.Run(1);
    }

    private InventoryItemModel Boosts => App.Get<EconomyManager>().GetInventoryModel("tile_boost_powerup")!;

    /// <summary>
    /// Tiles that are better because of wins in a row don't count here, as they lack the mark of
    /// the powerup.
    /// </summary>
    private static int CountBoosted() =>
        Board.GameboardState!.Tiles.Count(static tile =>
            tile.Value.Tile is { IsPowerupTileBoosted: true, BoostPoints: 3 }
        );

    [Fact]
    public void Each_cut_is_told_and_the_game_goes_on_after_it()
    {
        Enter(0);
        // The second round shows that the message comes back after it has been closed once by the
        // returning connection.
        for (var cut = 0; cut < 2; cut++)
        {
            Pass();
            App.IsOnline.Value = false;
            App.Run(1);
            Assert.True(App.Stage.HasText("No connection"));
            App.IsOnline.Value = true;
            App.Run(1);
            Assert.False(App.Stage.HasText("No connection"));
            UntilState(GameboardUIState.Idle);
        }
    }

    /// <summary>
    /// Lets the bot choose a word for the player, so there must be one on the board that he can
    /// lay. The short run at the end lets the move take effect, as a following wait for Idle would
    /// return at once if the board were still in that state.
    /// </summary>
    private void PlayWord()
    {
        UntilState(GameboardUIState.Idle);
        var state = Board.GameboardState!;
        state.LayWord(new Bot().FindMove(state.Simulation)!);
        state.PlayStagedMove();
        App.Run(0.1);
    }

    /// <summary>
    /// Spends one of the player's moves without a word. It waits for Idle first, so calls can
    /// follow each other directly.
    /// </summary>
    private void Pass()
    {
        UntilState(GameboardUIState.Idle);
        Board.GameboardState!.PlayPassMove();
        App.Run(0.1);
    }

    /// <param name="isSlow">The opponent moves after the board was made ready.</param>
    private GameModel Enter(int goal, bool isSlow = false)
    {
        App.Get<ExternalAssetManager>();
        App.ShowUIRoot();
        // The board is built once per app and used again by later games. One left by an app that
        // has ended is no longer alive and is replaced.
        if (!GameboardViewModel.LastActiveGameboard.IsAlive())
            Content.Load<SceneObject>("board/GameboardRoot").WaitInPlace()!.Clone(null);
        var game = _player.Begin(goal);
        var simulation = App.Wait(App.Get<GameboardManager>().PreloadGame(game, showErrorDialogs: true))!;
        if (isSlow)
        {
            App.Until(() => game is { IsLocalPlayersTurn: true, LastMove.Id: > 0 });
            // The model already has the opponent's move, while the simulation is put back to
            // before it. The board thus opens with less than the game knows.
            simulation.StepToTurn(-1);
        }
        App.Get<GameboardManager>().ActivateGame(simulation, new GameboardNavigationRouteParameters(game));
        UntilState(GameboardUIState.Idle);
        if (isSlow)
            return game;
        // However long the opponent has thought, his word lies there.
        App.Until(() => game.IsLocalPlayersTurn);
        // The model can know of the move before the board has shown it. Waiting for both, and then
        // for Idle, keeps the animation of that word out of the test.
        RunUntil(() => !MoveUtils.HasUnSeenOpponentMove(simulation));
        UntilState(GameboardUIState.Idle);
        return game;
    }

    /// <summary>The clock stands still while answers are awaited.</summary>
    private void UntilState(GameboardUIState state) =>
        RunUntil(() => GameboardViewModel.LastActiveGameboard?.CurrentState == state);

    /// <summary>The opponent looks for his word beside the frames, and a busy machine takes its time for that.</summary>
    private void RunUntil(Func<bool> condition)
    {
        var patience = new Patience();
        // The condition is checked before the clock moves, so a state already reached costs no
        // time.
        while (!condition())
        {
            Assert.False(patience.IsOver(), $"It stays in {GameboardViewModel.LastActiveGameboard?.CurrentState}");
            App.Run(0.1);
        }
    }
}
