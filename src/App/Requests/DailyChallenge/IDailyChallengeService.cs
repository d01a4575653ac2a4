using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IDailyChallengeService
{
    /// <summary>The boards that the player may still play today.</summary>
    Task<ServiceClientResult<DailyChallengesGameResponse>> FetchDailyChallengeGame();

    Task<ServiceClientResult<DailyChallengeMoveResponse>> SendDailyChallengeMove(
        string boardId,
        DailyChallengeMoveCreateParams move
    );
}
