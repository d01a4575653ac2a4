/*
 * Lets the answer to a deed's tap arrive after the player has moved to the friends' tab, by
 * slowing the line and pressing Back until that tab can be tapped.
 */
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>The answer comes when he looks at something else.</summary>
internal class GoneElsewhere : Mishap
{
    private const double Way = 1.5;

    public override void Strike(TestGame game, Deed deed)
    {
        SlowLine.Steady = Way;
        deed.Tap(game);
        // Four ways of 1.5 make 6 seconds before the line is quick again; Back is pressed at most
        // every 0.3 seconds.
        var (end, nextStep) = (game.Clock.GetUtcNow().AddSeconds(4 * Way), game.Clock.GetUtcNow());
        game.Until(() =>
        {
            if (game.Stage.CanTap("FriendsHomeTab"))
                return game.Stage.Tap("FriendsHomeTab");
            if (game.Clock.GetUtcNow() >= nextStep)
            {
                nextStep = game.Clock.GetUtcNow().AddSeconds(0.3);
                game.Stage.Press(Key.Back);
            }
            return false;
        });
        DoMore(game);
        game.Until(() => game.Clock.GetUtcNow() >= end);
        SlowLine.Steady = null;
    }

    protected virtual void DoMore(TestGame game) { }
}
