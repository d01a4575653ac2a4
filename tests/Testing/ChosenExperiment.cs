using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public static class ChosenExperiment
{
    /// <summary>Gives the player other values in an experiment than those that ship. He must have logged in.</summary>
    public static void Choose(
        this TestApp app,
        ExvoOptimization experiment,
        params (string Variable, string Value)[] changes
    )
    {
        var experiments = app.Get<ExvoManager>();
        app.Until(() => experiments.CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        var values = new Dictionary<string, string>(
            experiments.GetOptimization(experiment)?.Variables ?? new Dictionary<string, string>()
        );
        foreach (var (variable, value) in changes)
            values[variable] = value;
        experiments.Model.Results[experiment.Name] = new ExvoResult(experiment.Name, "chosen", values);
    }
}
