using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;

namespace Lexaloo.Tests.FirstTable;

public class WholeGameTest
{
    [Fact]
    public void A_game_is_played_from_the_first_choice_to_the_result()
    {
        // The second Z is a blank.
        using var table = new PlayedTable("CATSZZE" + "RAINOUT");
        var stage = table.Stage;
        Assert.Equal("CATSZ?E", table.Rack);

        table.Lay("S", 4, 5);
        table.Lay("T", 5, 5);
        table.Lay("C", 6, 5);
        stage.Tap("Play");
        Assert.Equal("“STC” isn't in the word list", stage.Text("Toast"));
        Assert.Empty(table.Record.Moves);
        stage.Tap("TakeBack");
        table.Settle();

        table.Lay("C", 3, 5);
        table.Lay("A", 4, 5);
        table.Lay("blank", 5, 5);
        stage.Tap("Letter R");
        table.Settle();
        table.Lay("S", 6, 5);
        Assert.Equal("+4", stage.Text("Score"));
        stage.Tap("Play");
        Assert.Equal(("CARS", 4), (table.Record.Moves[0]!.Words![0], table.Game.LocalPlayerScore));

        table.AwaitOpponent();
        Assert.Equal(2, table.Record.Moves.Count);
        Assert.StartsWith("Hoot played ", stage.Text("News"));
        Assert.Equal($"{table.Game.OpponentScore}", stage.Text("Opponent/Points"));

        stage.Tap("Swap");
        stage.Tap("MovingTiles/Tile Z");
        stage.Tap("MovingTiles/Tile T");
        stage.Tap(text: "Swap 2");
        Assert.True(table.Record.Moves[2]!.IsSwap);
        table.AwaitOpponent();

        table.PlayToTheEnd();
        var game = table.Game;
        Assert.True(game.IsGameOverState);
        game.CheckAndMarkGameAsOver();
        Assert.Equal($"{game.LocalPlayerScore}", stage.Text("YourPoints"));
        Assert.Equal($"{game.OpponentScore}", stage.Text("OpponentPoints"));

        stage.Tap("Again");
        table.Settle();
        Assert.Equal(("CATSZ?E", 0), (table.Rack, table.Record.Moves.Count));
    }

    [Theory]
    [InlineData(LocaleCode.GB, GameType.Classic)]
    [InlineData(LocaleCode.GB, GameType.FastPlay)]
    [InlineData(LocaleCode.DE, GameType.FastPlay)]
    [InlineData(LocaleCode.ES, GameType.FastPlay)]
    [InlineData(LocaleCode.FR, GameType.FastPlay)]
    [InlineData(LocaleCode.IT, GameType.FastPlay)]
    [InlineData(LocaleCode.PT, GameType.FastPlay)]
    public void A_game_ends_in_every_language(LocaleCode language, GameType board)
    {
        using var table = new PlayedTable("", board, language);
        table.PlayToTheEnd();
        Assert.True(table.Game.IsGameOverState);
    }
}
