/*
 * Wraps a service and a delay provider so that both change one counter. A request adds one for as
 * long as its Send runs, and a delay takes one away while it lasts. This relies on the watched
 * service waiting with the watched delays inside of Send: of two requests with one waiting, 1 + 1
 * - 1 = 1 is open.
 */
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Client.Gallery;

/// <summary>Counts the requests whose answer hasn't been read yet. Those that wait to be repeated don't count.</summary>
internal sealed class OpenRequests
{
    private int _open;

    public bool Any => Volatile.Read(ref _open) > 0;

    public IQSRService Watch(IQSRService service) => new Service(this, service);

    public ITaskDelayProvider Watch(ITaskDelayProvider delays) => new Delays(this, delays);

    private async Task<T> While<T>(int change, Func<Task<T>> work)
    {
        // Interlocked, since requests may begin and end on different threads.
        Interlocked.Add(ref _open, change);
        try
        {
            return await work();
        }
        finally
        {
            // Also runs when the work fails or is cancelled, or else the count would stay wrong
            // for good.
            Interlocked.Add(ref _open, -change);
        }
    }

    private sealed class Service(OpenRequests requests, IQSRService service) : IQSRService
    {
        public QSRServiceSettings Settings => service.Settings;

        public Task<ServiceClientResult<T>> Send<T>(QSRRequest request, WebMethod method) =>
            requests.While(1, () => service.Send<T>(request, method));
    }

    private sealed class Delays(OpenRequests requests, ITaskDelayProvider delays) : ITaskDelayProvider
    {
        public Task Delay(
            TimeSpan delay,
            CancellationToken cancellationToken = default,
            ThreadDispatcherBase? threadDispatcher = null
        ) => requests.While(-1, async () =>
            {
                await delays.Delay(delay, cancellationToken, threadDispatcher);
                // While wants a result, and a delay has none.
                return true;
            });
    }
}
