/*
 * Starts a race by posting an empty object, so the body tells nothing of the race.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class DoziRodoService(IQSRService service) : HqxClient(service), IDoziRodoService
{
    public Task<ServiceClientResult<ProtoDoziRodoStartResponse>> StartDoziRodo() =>
        Post<ProtoDoziRodoStartResponse>("dozi_rodo/start", new { });
}
