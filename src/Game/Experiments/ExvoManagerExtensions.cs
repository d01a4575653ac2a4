using Lexaloo.App;

namespace Lexaloo.Game;

public static class ExvoManagerExtensions
{
    /// <summary>Whether the player's variant of an experiment switches something on. Without a variant nothing is.</summary>
    /// <param name="whenMissing">For a variant that doesn't say.</param>
    public static bool IsOn(
        this IExvoManager experiments,
        ExvoOptimization optimization,
        string variable = "enabled",
        bool whenMissing = false
    ) => experiments.GetOptimization(optimization)?.GetOrDefaultVariable(variable, whenMissing) == true;

    /// <param name="feature">The experiment and its variable as a row names them, "lxo3_crosswords.enabled".</param>
    public static bool IsOn(this IExvoManager experiments, string feature) =>
        feature.Split('.') is [var experiment, var variable]
        && experiments.IsOn(new ExvoOptimization(experiment), variable);
}
