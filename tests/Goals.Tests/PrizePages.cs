namespace Lexaloo.Tests.Goals;

internal static class PrizePages
{
    /// <summary>Takes all prizes that wait with one tap, and goes on to the page of one to keep.</summary>
    /// <param name="page">What it says.</param>
    public static void TakeAll(this TestApp app, string button, string page)
    {
        app.Stage.Tap(button);
        app.Until(() => app.Stage.HasText("All yours"));
        app.Run(1);
        app.Stage.Tap("Buttons/Continue");
        app.Until(() => app.Stage.HasText(page));
        app.Run(1);
    }
}
