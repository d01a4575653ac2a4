/*
 * Lets callers take their delays from an implementation that can be exchanged.
 */
using Brisko.Core.Util;

namespace Lexaloo.Common.Tasks;

public interface ITaskDelayProvider
{
    Task Delay(
        TimeSpan delay,
        CancellationToken cancellationToken = default,
        ThreadDispatcherBase? threadDispatcher = null
    );
}
