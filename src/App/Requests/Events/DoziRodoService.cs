using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class DoziRodoService(IQSRService service) : HqxClient(service), IDoziRodoService
{
    public Task<ServiceClientResult<DoziRodoUserGoalData>> StartDoziRodo() =>
        Post<DoziRodoUserGoalData>("dozi_rodo/start", new { });
}
