/*
 * Taps without a connection, lets half an hour pass with the game closed, opens it while requests
 * are still cut, and closes it for another half hour before a last start.
 */
namespace Lexaloo.Tests;

/// <summary>The line is down, and still is when the player comes back.</summary>
internal sealed class StartedWithoutConnection : Mishap
{
    public override bool EndsUnheard => true;

    public override void Strike(TestGame game, Deed deed)
    {
        TapWithoutConnection(game, deed);
        Leave(game);
        game.FirstCut = static _ => Cut.BeforeRequest;
        game.Open();
        game.Stage.Run(20);
        game.Settle();
        Leave(game);
        // The cut goes while the game is closed, so the start in between never got a request
        // through.
        game.FirstCut = null;
        game.Open();
    }

    private static void Leave(TestGame game)
    {
        game.Close();
        game.Clock.Jump(TimeSpan.FromMinutes(30));
    }
}
