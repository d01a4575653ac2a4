using Grpc.Core;

namespace Brisko.Plenk.Grpc;

public interface IGrpcClientFactory
{
    /// <summary>The one client of that type.</summary>
    T GetClient<T>()
        where T : ClientBase;
}
