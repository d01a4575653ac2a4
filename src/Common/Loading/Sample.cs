/*
 * Times one step from its construction to its end, when it also hands its time up to its parent,
 * so that the parent can tell its own work from that of the steps inside.
 */
namespace Lexaloo.Common.Loading;

/// <summary>One step of loading.</summary>
internal sealed class Sample(string name, SampleType type, Sample? parent, bool emitBreadcrumb, TimeProvider time)
{
    private readonly long _begin = time.GetTimestamp();
    private TimeSpan _childrenTime;

    public string Name { get; } = name;

    public SampleType Type { get; } = type;

    public Sample? Parent { get; } = parent;

    public bool EmitBreadcrumb { get; } = emitBreadcrumb;

    public bool IsComplete { get; private set; }

    /// <summary>None until the end.</summary>
    public TimeSpan InclusiveTime { get; private set; }

    /// <summary>
    /// A step of 5 s around two of 1 s and 1.5 s has 2.5 s of its own. Only meaningful once the
    /// step is complete.
    /// </summary>
    public TimeSpan ExclusiveTime => InclusiveTime - _childrenTime;

    public int Depth => Parent is null ? 0 : Parent.Depth + 1;

    /// <summary>
    /// To be called once: a second call would measure from the beginning again and add that time to
    /// the parent twice.
    /// </summary>
    public void End()
    {
        InclusiveTime = time.GetElapsedTime(_begin);
        IsComplete = true;
        // Managers overlap: their times say nothing about their parent's own.
        if (Type != SampleType.Injectable && Parent is not null)
            Parent._childrenTime += InclusiveTime;
    }

    public TimeSpan GetTiming(TimingType timingType) =>
        timingType == TimingType.Inclusive ? InclusiveTime : ExclusiveTime;
}
