using Lexaloo.App;
using Lexaloo.Events;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Tests;

public sealed class WordSearchTest : IDisposable
{
    private readonly TestGame _game = new();

    private static WordSearchBoardModel Board => ModelRoot.Instance!.WordSearchManager.BoardModel!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_guest_draws_over_the_words_of_the_day_until_all_are_found()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("EventsHomeTab");
        _game.TapText("Word search");
        _game.TapText("Got it");
        _game.Until(() => _game.Stage.Has("WordSearchLetter_90"));
        _game.Stage.Run(1);
        foreach (var word in Board.WordsLeftToFind.ToList())
            _game.Stage.Drag(NameOf(word.Start), NameOf(word.End));
        _game.TapText("Continue");
        _game.Until(() => _game.Stage.HasText("While you wait"));
        Assert.True(Board.IsSolved);
    }

    private static string NameOf(Coord cell) => $"WordSearchLetter_{cell.Y * Board.Rows[0].Length + cell.X + 1:00}";
}
