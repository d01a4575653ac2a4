namespace Lightbox;

/// <summary>What a routine yields to go on later. The objects hold no progress: they may be kept and yielded again.</summary>
public static class Wait
{
    /// <summary>Until the next frame.</summary>
    public static object? Frame => null;

    /// <summary>Until this frame has been laid out and drawn.</summary>
    public static object EndOfFrame { get; } = new EndOfFrameWait();

    /// <summary>Seconds in which the player could look.</summary>
    public static object Seconds(float seconds) => new TimeWait(seconds);

    public static object Until(Func<bool> done) => new ConditionWait(done);

    internal sealed record EndOfFrameWait;

    internal sealed record TimeWait(float Seconds);

    private sealed class ConditionWait(Func<bool> done) : IWait
    {
        public bool IsOver => done();
    }
}
