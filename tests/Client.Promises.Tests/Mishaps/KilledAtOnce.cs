namespace Lexaloo.Tests;

/// <summary>A second later the game ends without a warning, and nothing has arrived.</summary>
internal sealed class KilledAtOnce : Mishap
{
    public override bool EndsUnheard => true;

    public override void Strike(TestGame game, Deed deed)
    {
        game.NextCut = static address => UntilNoticed(address, Cut.BeforeRequest);
        deed.Tap(game);
        game.Stage.Run(1);
        game.Kill(static _ => true);
        game.Open();
    }
}
