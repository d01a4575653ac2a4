using Brisko.Core.Util;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Tests.App;

/// <summary>Remembers what was waited for. The waits take no time, unless the test holds them.</summary>
public sealed class ManualDelays : ITaskDelayProvider
{
    public List<double> Seconds { get; } = [];

    public bool AreHeld { get; set; }

    public Task Delay(
        TimeSpan delay,
        CancellationToken cancellationToken = default,
        ThreadDispatcherBase? threadDispatcher = null
    )
    {
        Seconds.Add(delay.TotalSeconds);
        return AreHeld ? Task.Delay(Timeout.Infinite, cancellationToken) : Task.CompletedTask;
    }
}
