namespace Lexaloo.Ui;

/// <summary>The time in which the player waits for something.</summary>
public sealed class PlayerWait(PlayerWaits waits) : IDisposable
{
    public void Dispose() => waits.End();
}
