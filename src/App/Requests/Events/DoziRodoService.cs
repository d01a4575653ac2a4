using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class DoziRodoService(IQSRService service) : HqxClient(service)
{
    /// <summary>Begins a race. While one runs, it answers with that.</summary>
    public Task<ServiceClientResult<ProtoDoziRodoStartResponse>> StartDoziRodo() =>
        Post<ProtoDoziRodoStartResponse>("dozi_rodo/start", new { });
}
