namespace Lexaloo.Backend;

/// <summary>An experiment's variables are about to be sent. Features change what depends on player or time.</summary>
internal sealed record ExperimentShown(string Experiment, Dictionary<string, string> Variables)
{
    /// <summary>In place of the one that a row names.</summary>
    public string? Variant { get; set; }
}
