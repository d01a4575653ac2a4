using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public static class SecondLayout
{
    /// <summary>Has home show its second layout, or the first one. Somebody must have logged in.</summary>
    public static void Switch(TestApp app, bool isOn = true)
    {
        var experiments = app.Get<ExvoManager>();
        app.Until(() => experiments.CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        var shipped = experiments.GetOptimization(ExvoOptimizations.IraHomeScreen)!;
        experiments.Model.Results[shipped.Experiment] = new ExvoResult(
            shipped.Experiment,
            shipped.Variant,
            new Dictionary<string, string>(shipped.Variables!) { ["enabled"] = isOn ? "true" : "false" }
        );
        GameEventBus.Instance.Dispatch(new ExvoExperimentsFetchedEvent([shipped.Experiment]));
    }
}
