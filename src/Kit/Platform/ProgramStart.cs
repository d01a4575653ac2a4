using System.Globalization;
using System.Net;

namespace Brisko.Core.Platform;

/// <summary>How each of our programs begins, so that it runs the same wherever it is started.</summary>
public static class ProgramStart
{
    /// <summary>To be called before anything asks for a culture or the network: .NET looks at these only once.</summary>
    public static void Prepare()
    {
        // Small images set it for programs that need no cultures. Texts and word lists do.
        Environment.SetEnvironmentVariable("DOTNET_SYSTEM_GLOBALIZATION_INVARIANT", null);
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        HttpClient.DefaultProxy = new OutsideProxy(HttpClient.DefaultProxy);
    }

    /// <summary>The machine's own proxy, which couldn't find what runs on this machine.</summary>
    private sealed class OutsideProxy(IWebProxy proxy) : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => proxy.Credentials;
            set => proxy.Credentials = value;
        }

        public Uri? GetProxy(Uri destination) => IsBypassed(destination) ? null : proxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || proxy.IsBypassed(host);
    }
}
