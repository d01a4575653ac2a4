namespace Lightbox;

/// <summary>A clip that a puppet plays, or that waits for its turn.</summary>
public sealed class PuppetTurn
{
    internal PuppetTurn(ClipState state, float delay) => (State, Delay) = (state, delay);

    /// <summary>The clip has run through; a repeated one tells it each time.</summary>
    public event Action? Completed;

    public Clip Clip => State.Clip;

    internal ClipState State { get; }
    internal float Delay { get; }

    internal void RaiseCompleted() => Completed?.Invoke();
}
