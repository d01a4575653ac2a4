namespace Lexaloo.Tests;

/// <summary>While answers are lost the player closes what he is told, and taps on the same thing again and again.</summary>
internal sealed class TappedAgain : AnswerLost
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    private DateTimeOffset _next;
    private bool _addsUp;

    public override void Strike(TestGame game, Deed deed)
    {
        game.ForgetTap();
        (_next, _addsUp) = (game.Clock.GetUtcNow() + Patience, deed.AddsUp);
        base.Strike(game, deed);
    }

    protected override void Meanwhile(TestGame game)
    {
        if (_addsUp || game.Clock.GetUtcNow() < _next)
            return;
        _next = game.Clock.GetUtcNow() + Patience;
        if (!game.TapAgain() && game.Stage.CanTap("StandardDialog/Primary"))
            game.Stage.Tap("StandardDialog/Primary");
    }
}
