/*
 * Taps, logs out without awaiting an answer, then enters as a guest and waits until the managers
 * are ready.
 */
using Lexaloo.App;

namespace Lexaloo.Tests;

internal sealed class LoggedOutAtOnce : Mishap
{
    public override void Strike(TestGame game, Deed deed)
    {
        deed.Tap(game);
        game.LogOut();
        game.Tap("Guest");
        game.Until(static () => ModelRoot.Instance is { AllManagersInitialized.Value: true });
    }
}
