/*
 * Taps and opens the game again without waiting for an answer.
 */
namespace Lexaloo.Tests;

internal sealed class ClosedAtOnce : Mishap
{
    public override void Strike(TestGame game, Deed deed)
    {
        deed.Tap(game);
        game.Open();
    }
}
