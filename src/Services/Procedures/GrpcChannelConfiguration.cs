using Grpc.Core.Interceptors;

namespace Brisko.Plenk.Grpc;

// What isn't sent.
public sealed partial class GrpcChannelConfiguration
{
    /// <summary>The names of the client types that use this channel; empty for all that no other channel names.</summary>
    public List<string> Clients { get; } = [];

    /// <summary>The first sees each call first.</summary>
    public List<Interceptor> Interceptors { get; } = [];

    public bool RequiresAuthorization { get; set; }

    public bool IsSecure => Address.StartsWith("https", StringComparison.Ordinal);
}
