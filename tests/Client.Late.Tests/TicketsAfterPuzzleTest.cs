using Lexaloo.App;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Solo;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class TicketsAfterPuzzleTest : IDisposable
{
    private TestGame? _game;

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game?.Dispose();

    [Fact]
    public void Who_lacks_one_for_the_game_that_he_chooses_after_a_crossword_can_get_some_and_is_then_led_home()
    {
        var deed = Deeds.Find("a solo game for a ticket");
        var game = _game = new TestGame(time: deed.Time);
        deed.Begin(game);
        var player = Root.UserManager.CurrentUserId.Value;
        game.Backend.Do(call =>
            call.Data.Run($"insert or replace into solo_tickets values ({player}, 0, {call.Unix})")
        );
        game.Open();
        game.CloseGreetings();
        game.Tap("EventsHomeTab");
        game.TapText("Crossword");
        game.TapText("Got it");
        game.Tap("Ok");
        game.Until(() => game.Stage.Has("Keys"));
        game.Settle();
        while (!game.Stage.Has("CrosswordSolved"))
        {
            var cell = Root.CrosswordsUIManager.Cursor.Cell;
            game.Stage.Type($"{Root.CrosswordsManager.BoardModel!.LetterAt(cell.Y, cell.X)}");
        }
        game.TapText("Continue");
        game.Until(() => game.Stage.HasText("What’s next?"));
        game.Settle();

        // As the ladder's card does. Which cards there are depends on much else.
        _ = Root.SoloChallengeUIManager.PlayNext(Root.SoloChallengeManager.EarliestActiveMiniLaddersSequence!, "atux");
        game.Until(() => game.Stage.HasText("Each game on the ladder takes one."));
        game.Stage.Run(3);
        Assert.True(game.Stage.HasText("Each game on the ladder takes one."));
        game.Tap("GetTickets/Screen/Panel/Close");
        game.Until(() => !Root.DialogManager.HasDialogs && game.Stage.CanTap("EventsHomeTab"));
    }
}
