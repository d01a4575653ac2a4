namespace Lexaloo.Tests;

/// <summary>No error is logged by the engine, and nobody who is told of something fails at it.</summary>
internal sealed class NoErrors(RestlessGuest guest) : IPromise
{
    public int Patience => 0;

    public string? FindBreach() =>
        guest.Game.Stage.ExplainErrors()
        // Of the other errors many come of his line.
        ?? Array.Find(TestProcess.TakeErrors(), static error => error.Contains("threw exception during OnEvent"));
}
