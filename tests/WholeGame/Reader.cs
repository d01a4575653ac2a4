namespace Lexaloo.Tests;

internal static class Reader
{
    private static readonly string[] Buttons = ["Got it", "Continue", "Not now", "OK", "Next"];

    /// <summary>Closes what is explained and given meanwhile.</summary>
    public static void ReadAllUntil(this TestGame game, Func<bool> condition) =>
        game.Until(() =>
        {
            if (Array.Find(Buttons, game.Stage.HasText) is { } button && !game.IsBusy)
            {
                game.Stage.Run(1);
                if (game.Stage.HasText(button))
                    game.Stage.Tap(text: button);
            }
            return condition();
        });
}
