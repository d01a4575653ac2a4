using System.Numerics;
using Lexaloo.Board;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Board;
using Lightbox;

namespace Lexaloo.Tests.Board;

public sealed class PlayedGameTest
{
    [Fact]
    public void A_game_has_refused_words_blanks_swaps_and_a_result()
    {
        // The second Z is a blank.
        using var board = new PlayedBoard("CATSZZE" + "RAINOUT");
        var stage = board.Stage;
        Assert.Equal("CATSZ?E", board.Rack);

        board.Lay("S", 6, 7);
        board.Lay("T", 7, 7);
        board.Lay("C", 8, 7);
        board.Tap("Play");
        Assert.Equal("“STC” isn’t in the word list", stage.Text("StandardDialog/Title"));
        Assert.Empty(board.Game.Moves);
        board.Tap("Primary", "TakeBack");

        board.Lay("C", 5, 7);
        board.Lay("A", 6, 7);
        board.Lay("blank", 7, 7);
        Assert.False(stage.Has("MoveText") || stage.Has("WordMark"));
        stage.Type("r");
        board.Settle();
        board.Lay("S", 8, 7);
        // He looks at his other games first.
        board.Open();
        board.UntilIdle();
        board.Settle();
        Assert.Equal("<b><color=#FFFFFF>CARS</color></b> for 4 points", stage.Text("MoveText"));
        stage.Tap("Play");
        board.UntilIdle();
        Assert.Equal(("CARS", "4"), (board.Game.Moves[0]!.Words![0], stage.Text("LocalPlayer/Points")));

        board.Answer();
        board.UntilIdle();
        Assert.StartsWith("Maya played ", stage.Text("LastMove"));
        Assert.Equal($"{board.Simulation.OpponentScore}", stage.Text("Opponent/Points"));

        board.Tap("Swap", "Tile Z", "Tile T");
        Assert.Equal("Swap 2 tiles", stage.Text("SwapChosen"));
        board.Tap("SwapChosen");
        Assert.True(board.Game.Moves[2]!.IsSwap);

        board.PlayToTheEnd();
        board.Settle();
        Assert.True(board.Simulation.IsGameOver);
        Assert.Equal($"{board.Simulation.LocalPlayerScore}", stage.Text("YourPoints"));
        Assert.Equal($"{board.Simulation.OpponentScore}", stage.Text("OpponentPoints"));
        // Lists of games tell the same.
        Assert.Equal(board.Simulation.LocalPlayerScore, board.Game.LocalPlayerScore);
        Assert.Equal(board.Simulation.OpponentScore, board.Game.OpponentScore);
    }

    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.25f)]
    public void A_second_press_where_a_blank_has_fallen_chooses_no_letter(float pause)
    {
        // The letters come over the squares.
        using var board = new PlayedBoard("CATSZZE" + "RAINOUT", device: Device.Window1280);
        foreach (var coord in (Coord[])[new(9, 7), new(10, 8), new(11, 9)])
        {
            board.Lay("blank", coord.X, coord.Y);
            board.Stage.Run(pause);
            var place = board.Screen.Board!.GetWorldPositionForCoord(coord);
            var point = board.Screen.Object.Above<Canvas>()!.Root.Camera!.ToScreen(place);
            board.Stage.Tap(new Vector2(point.X, point.Y));
            board.Settle();
            Assert.True(board.Screen.GameboardState!.IsWordUnfinished);
            board.Tap("TakeBack");
        }
    }

    [Fact]
    public void A_word_of_another_language_is_refused_by_naming_the_one_that_counts()
    {
        using var board = new PlayedBoard("TREEZZZ", LocaleCode.DE);
        board.Lay("T", 6, 7);
        board.Lay("R", 7, 7);
        board.Lay("E", 8, 7);
        board.Lay("E", 9, 7);
        Assert.EndsWith("</b> doesn’t count in German", board.Stage.Text("MoveText"));

        board.Tap("Play");
        Assert.Equal("This game is played in German.", board.Stage.Text("StandardDialog/Body"));
    }

    [Fact]
    public void The_players_tiles_are_there_while_he_sees_what_was_played()
    {
        using var board = new PlayedBoard();
        board.PlayAhead(6);
        board.Game.LastSeenMoveIndex--;
        board.Open();
        Assert.True(board.Simulation.IsLocalPlayersTurn);

        board.Stage.RunUntil(() => board.Screen.Coordinator!.TileRackUIStateCoordinator.InitialLoadComplete.Value);
        Assert.Equal(GameboardUIState.AnimatingOpponentMove, board.Screen.CurrentState);
    }

    [Theory]
    [InlineData(0, "Your time ran out", "Your time ran out")]
    [InlineData(2, "Maya won\n<size=70%>Your time ran out</size>", "Maya won: your time ran out")]
    [InlineData(3, "You won!\n<size=70%>Their time ran out</size>", "You won: their time ran out")]
    public void Both_read_whose_time_ran_out(int moves, string title, string told)
    {
        using var board = new PlayedBoard();
        board.PlayAhead(moves);
        board.Open();
        board.UntilIdle();
        board.RunOutOfTime();
        board.Stage.RunUntil(() => board.IsOver);
        board.Settle();
        Assert.Equal((title, told), (board.Stage.Text("Banner/Title"), board.Stage.Text("LastMove")));
        board.Open();
        board.Settle();
        Assert.Equal(told, board.Stage.Text("LastMove"));
    }

    [Fact]
    public void Whoever_is_refused_reads_by_whom()
    {
        using var board = new PlayedBoard("FRIENDS" + "RAINOUT");
        board.PlayBestMove();
        board.UntilIdle();
        board.Decline();
        board.Stage.RunUntil(() => board.IsOver || board.Stage.Has("ToGames"));
        board.Settle();
        Assert.Equal("Maya said no", board.Stage.Text("LastMove"));
    }

    [Fact]
    public void Whose_pass_or_swap_would_end_the_game_is_told_so()
    {
        const string Warning = "That ends the game, and tiles left over cost points.";
        using var board = new PlayedBoard("FRIENDS" + "RAINOUT");
        board.PlayBestMove();
        board.UntilIdle();
        board.Answer();
        board.UntilIdle();
        board.Tap("More", "Pass");
        Assert.False(board.Stage.HasText(Warning));
        board.Tap("Primary");
        board.UntilIdle();
        board.PassOpponent();
        board.UntilIdle();

        board.Tap("More", "Pass");
        Assert.True(board.Stage.HasText(Warning));
        board.TidyUp();
        Assert.False(board.Stage.HasText(Warning));
        board.Tap("Swap");
        Assert.True(board.Stage.HasText(Warning));
    }

    [Fact]
    public void That_a_tap_ends_the_result_stands_below_it_however_much_it_tells()
    {
        using var board = new PlayedBoard("FRIENDS" + "RAINOUT");
        board.PlayBestMove();
        board.UntilIdle();
        board.Answer();
        board.UntilIdle();
        board.Tap("More", "Pass", "Primary");
        board.UntilIdle();
        board.PassOpponent();
        board.UntilIdle();
        board.Tap("More", "Pass", "Primary");
        board.Stage.RunUntil(() => board.Stage.HasText("Tap to skip"));
        board.Settle(0.3);
        var (tip, result) = (board.Stage.Find("SkipTip").Box!, board.Stage.Find("Result/Panel/Ground").Box!);
        Assert.True(tip.ToWorld(new(0, tip.Area.Top, 0)).Y < result.ToWorld(new(0, result.Area.Corner.Y, 0)).Y);
    }

    [Theory]
    [InlineData("Tile Z", "You swapped 1 tile")]
    [InlineData("Tile Z,Tile T", "You swapped 2 tiles")]
    public void The_board_tells_how_many_tiles_were_swapped(string tiles, string told)
    {
        using var board = new PlayedBoard("CATSZZE" + "RAINOUT");
        board.Tap(["Swap", .. tiles.Split(','), "SwapChosen"]);
        board.Settle(3);
        Assert.Equal(told, board.Stage.Text("LastMove"));
    }

    [Fact]
    public void A_tap_ends_a_celebration_as_it_says()
    {
        using var board = new PlayedBoard("FRIENDS" + "RAINOUT");
        board.PlayBestMove();
        board.Stage.RunUntil(() => board.Stage.Has("TipText"));
        Assert.Equal("Tap to skip", board.Stage.Text("TipText"));
        board.Stage.Tap("Frame");
        Assert.False(board.Stage.Has("TipText"));
        board.UntilIdle();
    }

    [Fact]
    public void Who_has_no_word_is_told_so_with_a_pulse()
    {
        using var board = new PlayedBoard("VVCCGGF" + "RAINOUT");
        // It comes with the end of the search for words.
        board.Until(() => board.Stage.Has("MoveText"));
        var text = board.Stage.Find("MoveText").Box!;
        board.Stage.RunUntil(() => text.LocalScale.X > 1.05f);
        Assert.Equal("There is no word to play. Swap or pass.", board.Stage.Text("MoveText"));
        board.Settle(seconds: 3);
        Assert.Equal(1, text.LocalScale.X);
    }

    [Fact]
    public void Who_can_only_pass_reads_first_that_the_other_has_passed_too()
    {
        const string NoWord = "There is no word to play. Swap or pass.";
        using var board = new PlayedBoard("VVCCGGF" + "RAINOUT");
        board.Until(() => board.Stage.HasText(NoWord));
        board.Tap("More", "Menu/Pass");
        // Nothing is lost by it.
        Assert.True(board.Stage.HasText("Pass this turn?") && !board.Stage.Has("StandardDialog/Loss"));
        board.Tap("StandardDialog/Primary");
        board.UntilIdle();
        board.PassOpponent();
        board.Until(() => board.Stage.HasText("Maya passed"));
        board.Settle(seconds: 2);
        Assert.True(board.Stage.HasText("Maya passed"));
        board.Settle(seconds: 2);
        Assert.True(board.Stage.HasText(NoWord));
    }

    [Fact]
    public void A_game_is_played_with_a_finger_near_the_board()
    {
        using var board = new PlayedBoard();
        board.Stage.UsesTouch = true;
        var zooms = 0;
        board.Screen.GameboardState!.ZoomedIn.Changed += (_, _) => zooms++;
        board.PlayToTheEnd();
        Assert.True(board.Simulation.IsGameOver);
        Assert.True(zooms > 20);
    }

    [Theory]
    [InlineData(LocaleCode.EN)]
    [InlineData(LocaleCode.GB)]
    [InlineData(LocaleCode.DE)]
    [InlineData(LocaleCode.ES)]
    [InlineData(LocaleCode.FR)]
    [InlineData(LocaleCode.IT)]
    [InlineData(LocaleCode.PT)]
    public void A_game_ends_in_every_language(LocaleCode language)
    {
        using var board = new PlayedBoard(language: language);
        board.PlayToTheEnd();
        Assert.True(board.Simulation.IsGameOver);
    }
}
