/*
 * Cuts off answers, except to the health check, for 20 seconds of the game's time from just before
 * the tap, while subclasses may act through Meanwhile.
 */
namespace Lexaloo.Tests;

internal class AnswerLost : Mishap
{
    public override void Strike(TestGame game, Deed deed)
    {
        var end = game.Clock.GetUtcNow().AddSeconds(20);
        game.NextCut = address => game.Clock.GetUtcNow() < end ? UntilNoticed(address, Cut.BeforeAnswer) : Cut.None;
        deed.Tap(game);
        AwaitStorage(game);
        game.Until(() =>
        {
            Meanwhile(game);
            return game.Clock.GetUtcNow() >= end;
        });
    }

    protected virtual void Meanwhile(TestGame game) { }
}
