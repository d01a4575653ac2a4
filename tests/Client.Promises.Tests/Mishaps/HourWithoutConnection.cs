/*
 * Taps without a connection and gives it back only after the clock has jumped an hour.
 */
namespace Lexaloo.Tests;

internal sealed class HourWithoutConnection : Mishap
{
    public override void Strike(TestGame game, Deed deed)
    {
        TapWithoutConnection(game, deed);
        game.Clock.Jump(TimeSpan.FromHours(1));
        game.NextCut = static _ => Cut.None;
    }
}
