using Lexaloo.Client.FirstTable;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lightbox;

namespace Lexaloo.Tests.FirstTable;

public class TurnTest
{
    [Fact]
    public async Task An_opponent_that_can_not_think_passes()
    {
        var broken = Opponent.All[0] with { Rules = static () => throw new InvalidOperationException("No idea") };
        var choice = new GameChoice(broken, GameType.FastPlay, LocaleCode.EN);
        await WordLists.Load(choice);
        var match = new Match(Match.Deal(choice, seed: 1), broken);
        match.Pass();

        var errors = new List<string>();
        HostLog.Written += Keep;
        match.Follow(match.Think()());
        HostLog.Written -= Keep;

        Assert.Equal(["InvalidOperationException: No idea"], errors);
        Assert.Equal(MoveType.Pass, match.Game.LastTurnMoveHistory!.MoveType);
        Assert.True(match.Game.IsLocalPlayersTurn);

        void Keep(LogEntry entry) => errors.Add(entry.Text);
    }

    [Fact]
    public void Whoever_uses_seven_tiles_hears_what_it_brought()
    {
        using var table = new PlayedTable("FRIENDS" + "RAINOUT");
        table.PlayBestMove();
        Assert.Equal("You played REFINDS for 59", table.Stage.Text("News"));
        Assert.Equal("All seven tiles: 35 points extra", table.Stage.Text("Toast"));
    }

    [Fact]
    public void What_was_said_does_not_lie_over_a_dialog()
    {
        using var table = new PlayedTable("FRIENDS" + "RAINOUT");
        var stage = table.Stage;
        table.Lay("F", 5, 5);
        stage.Tap("Play");
        Assert.True(stage.Has("Toast"));
        stage.Tap("More");
        Assert.False(stage.Has("Toast"));
    }

    [Theory]
    [InlineData("Vix played FAX and EX for 40", "FAX", "EX")]
    [InlineData("Vix played FAX, EX and AXE for 40", "FAX", "EX", "AXE")]
    [InlineData("Vix played FAX and 3 other words for 40", "FAX", "EX", "AXE", "OX")]
    public void All_words_that_gave_points_are_told(string news, params string[] words)
    {
        var move = new MoveHistory
        {
            MoveType = MoveType.Play,
            Words = words,
            Score = 40,
        };
        Assert.Equal(news, News.Of(move, "Vix"));
    }

    [Fact]
    public void After_the_end_the_board_can_be_seen_and_the_result_again()
    {
        using var table = new PlayedTable("FRIENDS" + "RAINOUT");
        var stage = table.Stage;
        stage.Tap("Swap");
        stage.Press(Key.Back);
        stage.Tap("More");
        table.Settle();
        stage.Tap("Resign");
        table.Settle();
        stage.Tap("Yes");
        stage.RunUntil(() => table.IsOver);
        Assert.Equal("You resigned", stage.Text("Reason"));

        stage.Press(Key.Back);
        table.Settle();
        Assert.False(table.IsOver);
        stage.Tap("Result");
        Assert.True(table.IsOver);
    }
}
