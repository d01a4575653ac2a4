using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public static class SecondLayout
{
    /// <summary>Has home show its second layout, or the first one. Somebody must have logged in.</summary>
    public static void Switch(TestApp app, bool isOn = true)
    {
        app.Choose(ExvoOptimizations.IraHomeScreen, ("enabled", isOn ? "true" : "false"));
        GameEventBus.Instance.Dispatch(new ExvoExperimentsFetchedEvent([ExvoOptimizations.IraHomeScreen.Name]));
    }
}
