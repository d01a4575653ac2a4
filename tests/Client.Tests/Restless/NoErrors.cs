namespace Lexaloo.Tests;

/// <summary>No error is logged.</summary>
internal sealed class NoErrors(RestlessGuest guest) : IPromise
{
    public int Patience => 0;

    public string? FindBreach() => guest.Game.Stage.ExplainErrors();
}
