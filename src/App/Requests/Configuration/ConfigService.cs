/*
 * Fetches the back end's configuration, or only the hashes of its manifests. Both requests tell
 * which content the client has, by its DLC version in the query and a hash in a header that
 * NameContent sets.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class ConfigService(IQSRService service) : HqxClient(service), IConfigService
{
    public Task<ServiceClientResult<ConfigResponse>> Fetch() =>
        Get<ConfigResponse>(
            "jumps/config",
            [("plaintext", 1), ("manifests", 1), ("client_dlc_version", Settings.ClientDLCVersion)],
            with: NameContent
        );

    public Task<ServiceClientResult<ManifestHashesCollection>> FetchManifestHashes(bool force, string? fetchType) =>
        Get<ManifestHashesCollection>(
            "jumps/manifest_hash",
            [("plaintext", 1), ("client_dlc_version", Settings.ClientDLCVersion)],
            with: request =>
            {
                // This callback takes the place where Fetch passes NameContent itself; without the
                // call the header would be missing here.
                NameContent(request);
                request.Force = force;
                request.FetchType = fetchType;
            }
        );

    private void NameContent(QSRRequest request) =>
        request.AdditionalHeaders["DLC-App-Version"] = Settings.DlcAppVersionHash;
}
