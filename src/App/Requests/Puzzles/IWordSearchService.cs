using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IWordSearchService
{
    Task<ServiceClientResult<ProtoWordSearchDataResponse>> FetchWordSearchPuzzle();

    Task<ServiceClientResult<ProtoWordSearchDataResponse>> CompleteWordSearchPuzzle(string completedPuzzleId);

    /// <param name="key">The same for a hint that is asked for again.</param>
    Task<ServiceClientResult<EmptyResponse>> UseWordSearchHint(string productId, string key);
}
