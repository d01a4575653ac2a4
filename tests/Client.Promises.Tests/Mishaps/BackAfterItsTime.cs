namespace Lexaloo.Tests;

/// <summary>Its day, week, event or season is over when the game has a connection again.</summary>
internal sealed class BackAfterItsTime : Mishap
{
    public override void Strike(TestGame game, Deed deed)
    {
        TapWithoutConnection(game, deed);
        game.Close();
        game.Clock.Jump(deed.Life);
        game.Open();
    }
}
