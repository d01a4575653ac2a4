namespace Lightbox;

/// <summary>
/// Brings the awaiters within a load back to the stage's thread as answers, which also run while that thread waits for a
/// load. With the next frame would be too late: it only comes after the waiting.
/// </summary>
internal sealed class LoadContext(ContentSystem content) : SynchronizationContext
{
    /// <summary>Does the work with this context as the current one.</summary>
    public static void Run(SynchronizationContext context, Action work)
    {
        var before = Current;
        SetSynchronizationContext(context);
        try
        {
            work();
        }
        finally
        {
            SetSynchronizationContext(before);
        }
    }

    public override SynchronizationContext CreateCopy() => this;

    public override void Post(SendOrPostCallback work, object? state) =>
        content.Run(() => Run(this, () => work(state)));
}
