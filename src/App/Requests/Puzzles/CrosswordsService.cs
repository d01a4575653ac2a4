/*
 * Builds the requests for the daily crossword's status, definition, completion and bought help.
 * The last two are handed on with the deed itself through MustArrive, while the definition is
 * asked for quietly.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class CrosswordsService(IQSRService service) : HqxClient(service), ICrosswordsService
{
    /// <summary>
    /// Without a puzzle both the parameter and the hash are null.
    /// </summary>
    public Task<ServiceClientResult<ProtoUserPuzzleStatusResponse>> GetPuzzleStatus(PuzzleId? puzzle) =>
        Get<ProtoUserPuzzleStatusResponse>(
            "user_puzzles/status",
            [("puzzle_id", puzzle?.ToIdString())],
            hash: puzzle?.ToIdString()
        );

    /// <summary>
    /// The query takes ToString but the hash takes ToIdString, so the two must not be swapped.
    /// </summary>
    public Task<ServiceClientResult<ProtoUserPuzzleFetchResponse>> FetchPuzzleDefinition(PuzzleId? puzzle) =>
        Post<ProtoUserPuzzleFetchResponse>(
            "user_puzzles/fetch",
            query: [("puzzle_id", puzzle?.ToString())],
            hash: puzzle?.ToIdString(),
            id: "post_puzzles_fetch",
            with: Quietly
        );

    public Task<ServiceClientResult<ProtoUserPuzzleCompleteResponse>> CompletePuzzle(SolvedCrossword solved) =>
        Post<ProtoUserPuzzleCompleteResponse>(
            "user_puzzles/complete",
            query: [("puzzle_id", solved.PuzzleId), ("spent_time", solved.Seconds)],
            with: MustArrive(solved, isQuiet: true)
        );

    /// <summary>
    /// Only the powerup and the puzzle are in the query; the cells stay in the deed given to
    /// MustArrive. The id is set by hand and differs from the path, so look for this request under
    /// it.
    /// </summary>
    public Task<ServiceClientResult<ProtoCoinProductBuyUseResponse>> PurchasePowerup(CrosswordHelp help, string? key) =>
        Post<ProtoCoinProductBuyUseResponse>(
            "coin_products/purchase_and_use",
            query: [("product_identifier", help.Powerup), ("puzzle_id", help.PuzzleId)],
            id: "post_purchase_and_use_powerup",
            with: MustArrive(help, key)
        );
}
