namespace Lexaloo.Backend;

/// <summary>An experiment's variables are about to be sent. Features change what depends on player or time.</summary>
internal sealed record ExperimentShown(string Experiment, Dictionary<string, string> Variables);
