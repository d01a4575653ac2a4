namespace Lexaloo.Backend;

/// <summary>The variant that everybody gets who takes part in no trial.</summary>
internal sealed record ShippedExperiment(string Variant, Dictionary<string, string> Variables)
{
    public static ShippedExperiment None { get; } = new("default", []);
}
