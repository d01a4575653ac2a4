using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IConfigService
{
    /// <summary>The document with which the back end tunes the features.</summary>
    Task<ServiceClientResult<ConfigResponse>> Fetch();

    /// <summary>Only which content is the latest.</summary>
    Task<ServiceClientResult<ManifestHashesCollection>> FetchManifestHashes(bool force, string? fetchType);
}
