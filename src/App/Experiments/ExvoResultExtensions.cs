using System.Diagnostics.CodeAnalysis;

namespace Lexaloo.App;

public static class ExvoResultExtensions
{
    /// <summary>Whether the variant switches something on. Without a variant nothing is.</summary>
    /// <param name="whenMissing">For a variant that doesn't say.</param>
    public static bool IsOn(
        [NotNullWhen(true)] this ExvoResult? variant,
        string variable = "enabled",
        bool whenMissing = false
    ) => variant?.GetOrDefaultVariable(variable, whenMissing) == true;
}
