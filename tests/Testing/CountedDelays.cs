using Brisko.Core.Util;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Tests;

/// <summary>Knows how many requests wait for a later time.</summary>
public sealed class CountedDelays(ITaskDelayProvider delays) : ITaskDelayProvider
{
    private int _waiting;

    public int Waiting => Volatile.Read(ref _waiting);

    public async Task Delay(
        TimeSpan delay,
        CancellationToken cancellationToken = default,
        ThreadDispatcherBase? threadDispatcher = null
    )
    {
        Interlocked.Increment(ref _waiting);
        try
        {
            await delays.Delay(delay, cancellationToken, threadDispatcher);
        }
        finally
        {
            Interlocked.Decrement(ref _waiting);
        }
    }
}
