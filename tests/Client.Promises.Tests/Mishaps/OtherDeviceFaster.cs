namespace Lexaloo.Tests;

/// <summary>He has done the same on another device a moment before, and looks at the next start what he has.</summary>
internal sealed class OtherDeviceFaster : Mishap
{
    public override bool MayHappenTwice => true;

    public override void Strike(TestGame game, Deed deed)
    {
        game.HasFasterTwin = true;
        deed.Tap(game);
        game.Stage.Run(5);
        game.Settle();
        game.Open();
    }
}
