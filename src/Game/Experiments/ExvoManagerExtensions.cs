using Lexaloo.App;

namespace Lexaloo.Game;

public static class ExvoManagerExtensions
{
    /// <inheritdoc cref="ExvoResultExtensions.IsOn"/>
    public static bool IsOn(
        this IExvoManager experiments,
        ExvoOptimization optimization,
        string variable = "enabled",
        bool whenMissing = false
    ) => experiments.GetOptimization(optimization).IsOn(variable, whenMissing);

    /// <param name="feature">The experiment and its variable as a row names them, "lxo3_crosswords.enabled".</param>
    public static bool IsOn(this IExvoManager experiments, string feature) =>
        feature.Split('.') is [var experiment, var variable]
        && experiments.IsOn(new ExvoOptimization(experiment), variable);
}
