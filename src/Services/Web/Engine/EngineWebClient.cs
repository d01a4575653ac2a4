using Brisko.Core.Util;

namespace Brisko.Core.Net.Engine;

/// <summary>The client whose requests reach the network. They are stepped, and end, on the dispatcher's thread.</summary>
public sealed class EngineWebClient(NetSettings settings, ThreadDispatcherBase threadDispatcher) : WebClientBase
{
    protected override WebRequestBase NewRequest(WebMethod method, string url, byte[]? bytes) =>
        new EngineWebRequest(method, url, bytes, settings, threadDispatcher)
        {
            TimeoutTimeSpan = settings.DefaultTimeoutTimeSpan,
            ProgressTimeoutTimeSpan = settings.DefaultProgressTimeoutTimeSpan,
        };
}
