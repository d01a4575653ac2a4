/*
 * Counts down to the next event: FindNext turns the seconds to wait into a fixed moment, and
 * TimeLeft measures from there.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Events;

/// <summary>Tells when the next event begins, while none runs.</summary>
public sealed class NoEventsViewModel : ViewModelBase
{
    private long? _nextAt;

    public bool KnowsNext => _nextAt is not null;

    /// <summary>
    /// If 600 seconds are left at 1000, _nextAt is 1600: at 1200 this gives 400, and from 1600 on
    /// 0.
    /// </summary>
    public long TimeLeft => Math.Max((_nextAt ?? 0) - TimeUtils.ServerUnix(), 0);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
        FindNext().DoNotAwait(Log<NoEventsViewModel>.Instance);
    }

    private async Task FindNext()
    {
        _nextAt = await ModelRoot.EventCarouselManager.GetSecondsUntilNextEvent() + TimeUtils.ServerUnix();
        if (this.IsAlive())
            NotifyEverything();
    }
}
