using System.Net;

namespace Brisko.Core.Net;

public interface IDnsResolver
{
    Task<IPAddress[]> GetHostAddressesAsync(string host);
}
