using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class WordSearchService(IQSRService service) : HqxClient(service), IWordSearchService
{
    private const string Path = "word_search";

    public Task<ServiceClientResult<ProtoWordSearchDataResponse>> FetchWordSearchPuzzle() =>
        Get<ProtoWordSearchDataResponse>(Path, id: "get_word_search_puzzle");

    public Task<ServiceClientResult<ProtoWordSearchDataResponse>> CompleteWordSearchPuzzle(SolvedWordSearch solved) =>
        Put<ProtoWordSearchDataResponse>(
            Path,
            query: [("puzzle_id", solved.PuzzleId), ("time", TimeUtils.ServerUnix())],
            id: "put_complete_word_search_puzzle",
            with: MustArrive(solved)
        );

    public Task<ServiceClientResult<UsedHintResponse>> UseWordSearchHint(
        string productId,
        string? package,
        string? key
    ) =>
        Post<UsedHintResponse>(
            "use_power_up",
            new { coin_product_identifier = productId, package_identifier = package },
            id: "use_power_up",
            with: MustArrive(new WordSearchHintUse(), key)
        );
}
