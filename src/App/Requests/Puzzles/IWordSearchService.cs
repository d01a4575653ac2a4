using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IWordSearchService
{
    Task<ServiceClientResult<ProtoWordSearchDataResponse>> FetchWordSearchPuzzle();

    Task<ServiceClientResult<ProtoWordSearchDataResponse>> CompleteWordSearchPuzzle(SolvedWordSearch solved);

    /// <param name="key">Of one that has been asked for with it before.</param>
    Task<ServiceClientResult<EmptyResponse>> UseWordSearchHint(string productId, string? key = null);
}
