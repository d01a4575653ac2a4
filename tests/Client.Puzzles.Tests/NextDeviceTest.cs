using Lexaloo.App;
using Lexaloo.Events;

namespace Lexaloo.Tests;

public sealed class NextDeviceTest : IDisposable
{
    private const string Address = "ann@example.com";

    private readonly TestGame _game = new(TestContent.DailyWordSearch, new(2026, 12, 21, 12, 0, 0, TimeSpan.Zero));

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Half_solved_puzzles_are_there_with_all_help_that_was_paid_for()
    {
        _game.Open();
        _game.LogIn(Address);
        _game.Tap("EventsHomeTab");
        _game.TapText("Crossword");
        _game.TapText("Got it");
        _game.Tap("Ok");
        _game.Tap("Slips");
        _game.Until(static () => Root.CrosswordsManager.Model.IsSeeWrongPowerupEnabled);
        _game.Tap("Letters");
        _game.Until(static () => Root.CrosswordsManager.Model.FilledCells.Count == 5);
        _game.Tap("TopKeys/W");
        Leave("TopKeys/W");
        _game.TapText("Word search");
        _game.TapText("Got it");
        _game.Until(() => _game.Stage.Has("WordSearchLetter_90"));
        _game.Settle();
        _game.DrawOver(Root.WordSearchManager.BoardModel!.WordsLeftToFind.First());
        _game.Tap("Hint");
        _game.Until(static () => Root.WordSearchManager.BoardModel!.HintData.Count == 1);
        Leave("WordSearchLetter_90");
        var done = Describe();
        _game.LogOut();

        _game.ChangeDevice();
        _game.Open();
        _game.LogIn(Address);
        _game.Until(() => Root.WordSearchManager.BoardModel is not null && Describe() == done);
        _game.Tap("EventsHomeTab");
        _game.TapText("Crossword");
        _game.Tap("Ok");
        _game.Until(() => _game.Stage.Has("TopKeys/W"));
        Assert.Equal(done, Describe());

        // He has read there how it goes.
        Leave("TopKeys/W");
        _game.TapText("Word search");
        _game.Until(() => _game.Stage.CanTap("WordSearchLetter_90"));
        _game.Settle();
        Assert.False(_game.Stage.HasText("Got it"));
    }

    private void Leave(string screen)
    {
        _game.Tap("Back");
        _game.Until(() => !_game.Stage.Has(screen));
    }

    private static string Describe()
    {
        var (crossword, search) = (Root.CrosswordsManager.Model, Root.WordSearchManager.BoardModel!);
        var letters = crossword.FilledCells.Select(static cell => $"{cell}").Order();
        return $"""
            {string.Join('\n', letters)}
            wrong letters show: {crossword.HasPurchasedSeeWrongPowerup}
            found: {string.Join(' ', search.WordsFound)}
            hints: {string.Join(' ', search.HintData.Select(static hint => $"{hint.Word} {hint.Indices[0]}"))}
            """;
    }
}
