namespace Lexaloo.App;

/// <summary>Variables of an experiment. Several features may add some to the same one.</summary>
internal sealed record Experiment(string Id, Dictionary<string, string> Variables);
