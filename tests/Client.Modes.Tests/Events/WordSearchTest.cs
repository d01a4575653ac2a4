using Lexaloo.App;
using Lexaloo.Events;

namespace Lexaloo.Tests;

public sealed class WordSearchTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_guest_draws_over_the_words_of_the_day_until_all_are_found()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("EventsHomeTab");
        _game.TapText("Word search");
        _game.TapText("Got it");
        _game.FindAllWords();
        _game.Until(() => _game.Stage.HasText("While you wait"));
        Assert.True(ModelRoot.Instance!.WordSearchManager.BoardModel!.IsSolved);
        _game.Tap("AfterTurnOverlay/Screen/Panel/Close");
        _game.Tap("GamesHomeTab");
        _game.Until(() => _game.Stage.HasText("New game"));
    }
}
