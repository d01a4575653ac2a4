using Lexaloo.App;
using Lexaloo.Ui;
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
        var (end, nextStep) = (game.Clock.GetUtcNow().AddSeconds(4 * Way), game.Clock.GetUtcNow());
        var root = ModelRoot.Instance!;
        game.Until(() =>
        {
            deed.Hurry?.Invoke(game);
            if (game.Stage.CanTap("FriendsHomeTab"))
            {
                // What was on its way may still lead him off again.
                if (
                    root.NavigationManager is
                    { CurrentRoute.Value.RouteName: NavigationRoute.Friends, IsNavigating.Value: false }
                )
                    return true;
                game.Stage.Tap("FriendsHomeTab");
            }
            // What comes meanwhile takes no keys until he has paused.
            else if (game.Clock.GetUtcNow() >= nextStep && root.DialogManager.DialogStack.TakesKeys)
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
