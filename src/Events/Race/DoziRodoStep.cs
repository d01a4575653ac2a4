namespace Lexaloo.Events;

/// <summary>A step on the way to the finish.</summary>
/// <param name="Share">Of the way.</param>
public sealed record DoziRodoStep(float Share, bool IsReached);
