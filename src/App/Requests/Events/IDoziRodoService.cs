using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IDoziRodoService
{
    /// <summary>Begins a race. While one runs, it answers with that.</summary>
    Task<ServiceClientResult<ProtoDoziRodoStartResponse>> StartDoziRodo();
}
