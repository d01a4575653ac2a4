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
}
