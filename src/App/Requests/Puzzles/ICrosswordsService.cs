using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface ICrosswordsService
{
    /// <param name="puzzle">Today's, without one.</param>
    Task<ServiceClientResult<ProtoUserPuzzleStatusResponse>> GetPuzzleStatus(PuzzleId? puzzle);

    Task<ServiceClientResult<ProtoUserPuzzleFetchResponse>> FetchPuzzleDefinition(PuzzleId? puzzle);

    Task<ServiceClientResult<ProtoUserPuzzleCompleteResponse>> CompletePuzzle(SolvedCrossword solved);

    /// <param name="key">Of one that has been asked for with it before.</param>
    Task<ServiceClientResult<ProtoCoinProductBuyUseResponse>> PurchasePowerup(CrosswordHelp help, string? key = null);
}
