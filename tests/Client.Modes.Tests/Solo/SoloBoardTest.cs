using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;
using Lexaloo.Solo;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class SoloBoardTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static ModelRoot Root => ModelRoot.Instance!;

    private static GameModel Game => (GameModel)Root.GameboardManager.GameSimulation!.Game;

    private static GameboardUIState? State => GameboardViewModel.LastActiveGameboard?.CurrentState;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Five_words_beat_an_opponent_the_next_one_follows_and_who_gives_up_is_back_on_the_ladder()
    {
        Begin();
        for (var left = 5; left > 0; left--)
        {
            _game.Until(() => State == GameboardUIState.Idle);
            Assert.Equal(left == 1 ? "1 move left" : $"{left} moves left", _game.Stage.Text("MovesLeft/Count"));
            BoardPlay.LayWord();
            _game.Tap("Tools/Play");
            if (left > 1)
                _game.Until(() => _game.Stage.HasText($"{Root.GameUIManager.NameOpponent(Game)} is thinking"));
        }
        _game.Until(() => _game.Stage.CanTap("Next"));
        // From now on it costs a ticket.
        _game.Press(Key.Enter);
        _game.Stage.Run(1);
        Assert.True(_game.Stage.CanTap("Next"));
        _game.Tap("Next");
        _game.Until(() => Game is { IsGameOver: false, GameData.GoalIndex: 1 } && State == GameboardUIState.Idle);

        GiveUp();
        _game.Tap("ToLadder");
        _game.Until(() => _game.Stage.HasText("Solo ladder") && _game.Stage.HasText("you resigned"));
    }

    [Fact]
    public void From_his_word_until_the_opponents_nobody_can_take_tiles_that_would_only_go_back()
    {
        Begin();
        _game.Until(() => State == GameboardUIState.Idle && CanTakeTile());
        BoardPlay.LayWord();
        _game.Tap("Tools/Play");
        while (State != GameboardUIState.Thinking)
        {
            Assert.False(CanTakeTile(), $"while it is in {State}");
            _game.Stage.Frame();
        }
        _game.Until(() => State == GameboardUIState.Idle && CanTakeTile());

        bool CanTakeTile() =>
            _game.Stage.Find("RackTiles").Children is [.., var last] && _game.Stage.CanTap($"RackTiles/{last.Name}");
    }

    [Fact]
    public void Who_gives_up_again_and_again_meets_an_opponent_who_lays_short_words()
    {
        Begin();
        for (var games = 0; games < 5; games++)
        {
            _game.Until(() => State == GameboardUIState.Idle);
            var lost = Game;
            GiveUp();
            _game.Tap("Next");
            _game.Until(() => Game != lost);
        }
        _game.Until(() => State == GameboardUIState.Idle);
        // Without one he swaps tiles.
        Assert.InRange(Simulation.LastMoveHistory!.Score, 0, 4);
    }

    [Fact]
    public void There_is_time_to_read_what_the_next_opponent_takes()
    {
        Begin();
        GiveUp();
        var (lost, seconds) = (Game, 0.0);
        _game.Stage.Passing += passed => seconds += _game.Stage.Has("StartOfGame") ? passed : 0;
        _game.Tap("Next");
        _game.Until(() => Game != lost && State == GameboardUIState.Idle);
        Assert.InRange(seconds, 1.5, 4);
    }

    [Fact]
    public void The_board_stays_where_it_is_until_the_ladder_covers_it()
    {
        Begin();
        GiveUp();
        _game.Until(() => _game.Stage.CanTap("ToLadder"));
        var board = _game.Stage.Find("Gameboard/Frame");
        var (place, isCovered) = (StageTouch.AreaOf(board), Root.DialogManager.DialogStack.IsDialogStackOpaque);
        _game.Stage.Tap("ToLadder");
        while (!isCovered.Value)
        {
            Assert.Equal(place, StageTouch.AreaOf(board));
            _game.Stage.Frame();
        }
        _game.Until(() => !board.IsAlive());
    }

    [Fact]
    public void Whoever_goes_back_before_his_first_move_is_on_the_ladder_and_meets_the_opponent_once_more()
    {
        Begin();
        _game.Until(() => State == GameboardUIState.Idle && !_game.Stage.Has("StartOfGame"));
        var game = Game;
        var saysAnything = false;
        _game.Stage.Passed += () => saysAnything |= _game.Stage.HasText("No moves left");
        // The key would close a hint that comes just then.
        _game.Tap("Header/Back");
        _game.Until(() => _game.Stage.HasText("Solo ladder"));
        _game.Settle();
        Assert.False(saysAnything);
        Root.GameUIManager.EnterGame(game, "test");
        _game.Until(() => _game.Stage.Has("StartOfGame"));
        _game.Until(() => State == GameboardUIState.Idle && !_game.Stage.Has("StartOfGame"));
    }

    [Fact]
    public void Whoever_starts_again_sees_his_tiles_behind_the_offer_of_a_move()
    {
        Begin();
        while (State != GameboardUIState.DesperateBuy)
        {
            _game.Until(() => State is GameboardUIState.Idle or GameboardUIState.DesperateBuy);
            if (State == GameboardUIState.Idle)
                BoardPlay.Board.PlayPassMove();
            _game.Until(() => State != GameboardUIState.Idle);
        }
        var id = Game.Id!.Value;
        _game.Open();
        _game.UntilHome();
        Root.GameUIManager.EnterGame(Root.GamesManager.GetGame(id)!, "test");
        _game.Until(() => BoardPlay.IsRackLaid);
        Assert.Equal(GameboardUIState.DesperateBuy, State);
    }

    [Fact]
    public void The_stars_are_explained_when_the_opponents_first_word_lies_on_the_board()
    {
        Begin();
        _game.Until(() => _game.Stage.Describe().Contains("The stars count if you win", StringComparison.Ordinal));
        Assert.NotNull(Simulation.LastMoveHistory);
        Assert.Equal(GameboardUIState.Idle, State);
    }

    [Fact(Explicit = true)]
    public void A_boost_shows_on_its_tiles_and_the_opponent_plays_beside_ice_until_it_melts()
    {
        Begin();
        _game.Until(() => State == GameboardUIState.Idle);
        _game.Tap("TileBoost");
        _game.TapText("Try it");
        _game.Until(() => _game.Stage.HasText("+3"));

        var ice = Freeze(FindDoubleWord());
        for (var left = 1; left >= 0; left--)
        {
            PlayWord(FindWord(besides: ice));
            Assert.DoesNotContain(Simulation.LastMoveHistory!.PieceMoves, piece => ice.Contains(piece.Coord));
            Assert.Equal(left, Root.TileFreezeManager.TurnsLeft);
        }

        var word = FindWord(besides: []);
        Freeze(word.TileMoves[0].Coord);
        PlayWord(word);
        Assert.Equal(0, Root.TileFreezeManager.TurnsLeft);

        var coins = Root.EconomyManager.CoinBalance;
        _game.Backend.Do(call =>
            call.Feature<Wallet>().Take(call, Game.LocalPlayer!.HqxId, "tile_freeze_product", 1, "test")
        );
        _ = Root.EconomyManager.FetchCurrentUserInventory();
        _game.Until(() => Root.PowerupManager.GetRemainingUses(PowerupType.TileFreeze) == 0);
        Freeze(Simulation.CenterCoord);
        _game.Until(() => Root.EconomyManager.CoinBalance == coins - 10);
    }

    private static GameSimulation Simulation => Root.GameboardManager.GameSimulation!;

    private static Coord FindDoubleWord() =>
        (
            from x in Enumerable.Range(0, Simulation.Width)
            from y in Enumerable.Range(0, Simulation.Height)
            select new Coord(x, y)
        ).First(static square => Simulation.GetBonusTileTypeAtCoord(square) == BoardBonusTileType.BoardBonusDW);

    /// <summary>The first time hints lead through it.</summary>
    private HashSet<Coord> Freeze(Coord square)
    {
        _game.Tap("TileFreeze");
        _game.Until(() => _game.Stage.Has("FreezeChoice") || _game.Stage.HasText("Try it"));
        if (!_game.Stage.Has("FreezeChoice"))
        {
            _game.TapText("Try it");
            foreach (var hint in (string[])["The square you tap", "Your opponent", "Happy with the place"])
                CloseHint(hint);
        }
        var board = GameboardViewModel.LastActiveGameboard!.Board!;
        board.OnBoardClicked(board.GetWorldPositionForCoord(square));
        _game.Tap("Freeze");
        _game.Until(() => Root.TileFreezeManager.TurnsLeft == 2);
        if (Root.TileFreezeManager.FrozenSquares.Any() && Game.GameData.ExtraRules!.Sum(CountIce) == 1)
            CloseHint("You can play on your ice");
        return [.. Root.TileFreezeManager.FrozenSquares];
    }

    private static int CountIce(GameRuleData rule) => rule.TileFreezeRule?.TileFreezeInfo?.Count ?? 0;

    private void CloseHint(string beginning)
    {
        _game.Until(() => _game.Stage.Describe().Contains(beginning, StringComparison.Ordinal));
        _game.Stage.Run(1);
        _game.Back();
        _game.Until(() => !_game.Stage.Describe().Contains(beginning, StringComparison.Ordinal));
    }

    private void PlayWord(PossibleMove word)
    {
        BoardPlay.Board.LayWord(word);
        _game.Tap("Tools/Play");
        _game.Until(() => State != GameboardUIState.Idle);
        _game.Until(() => State == GameboardUIState.Idle);
    }

    private void GiveUp()
    {
        _game.Until(() => State == GameboardUIState.Idle);
        _game.Tap("More");
        _game.Tap("Resign");
        _game.Tap("GiveUp");
    }

    [Fact]
    public void Nothing_is_explained_over_the_question_where_the_ice_goes()
    {
        const string Hint = "Tile boost";
        Begin();
        // Whoever has just come isn't told of it yet.
        ((ProtoDatabase)Root.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoPopupContentConfig { Id = "TileBoostPowerupFtue" },
        ]);
        _game.Until(static () => BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn);
        // The first time hints lead through it.
        Root.FtueFlagManager.SetFtueFlagData(FtueFlagType.TileFreeze, FtueFlagState.FtueComplete);
        _game.Until(static () =>
            Root.FtueFlagManager.GetFlagState(FtueFlagType.TileFreeze) == FtueFlagState.FtueComplete
        );
        // The ladder's own hint lies there, and the next one waits for its end.
        _game.Stage.Run(1);
        _game.Tap("TileFreeze");
        _game.Stage.Run(3);
        Assert.True(_game.Stage.CanTap("Freeze"));
        Assert.False(_game.Stage.HasText(Hint));
        _game.TapText("Cancel");
        _game.Until(() => _game.Stage.HasText(Hint));
    }

    private void Begin()
    {
        _game.Open();
        _game.Tap("Guest");
        SoloChallengeSequence? sequence = null;
        _game.Until(() =>
            Root.AllManagersInitialized.Value
            && (sequence = Root.SoloChallengeManager.EarliestActiveMiniLaddersSequence) is not null
        );
        var ladder = sequence!.SoloChallenges[0];
        _ = Root.SoloChallengeUIManager.CreateGame(0, ladder, showGameboard: true);
        _game.Until(() => Root.GameboardManager.GameboardState is not null);
    }

    private static PossibleMove FindWord(HashSet<Coord> besides) =>
        new Bot()
            .FindPossibleMoves(Simulation)
            .Where(move => move.TileMoves.All(piece => !besides.Contains(piece.Coord)))
            .MaxBy(move => move.Weight)!;
}
