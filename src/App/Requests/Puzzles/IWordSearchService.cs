using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IWordSearchService
{
    Task<ServiceClientResult<ProtoWordSearchDataResponse>> FetchWordSearchPuzzle();

    Task<ServiceClientResult<ProtoWordSearchDataResponse>> CompleteWordSearchPuzzle(SolvedWordSearch solved);

    /// <param name="package">In which it is bought if the player has none.</param>
    /// <param name="key">Of one that has been asked for with it before.</param>
    Task<ServiceClientResult<UsedHintResponse>> UseWordSearchHint(
        string productId,
        string? package = null,
        string? key = null
    );
}
