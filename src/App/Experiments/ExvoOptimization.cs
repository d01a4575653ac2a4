namespace Lexaloo.App;

/// <summary>An experiment by its name.</summary>
public sealed record ExvoOptimization(string Name)
{
    public static implicit operator string?(ExvoOptimization? experiment) => experiment?.Name;
}
