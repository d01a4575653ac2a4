/*
 * Forwards each delay unchanged to TaskUtil.Delay, which alone decides how the cancellation token
 * and the dispatcher take effect.
 */
using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Lexaloo.Common.Tasks;

public sealed class TaskDelayProvider : ITaskDelayProvider
{
    public Task Delay(
        TimeSpan delay,
        CancellationToken cancellationToken = default,
        ThreadDispatcherBase? threadDispatcher = null
    ) => TaskUtil.Delay(delay, cancellationToken, threadDispatcher);
}
