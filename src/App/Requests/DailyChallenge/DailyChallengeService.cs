/*
 * Fetches the day's boards and sends moves on them, one move to a request.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class DailyChallengeService(IQSRService service) : HqxClient(service), IDailyChallengeService
{
    public Task<ServiceClientResult<DailyChallengesGameResponse>> FetchDailyChallengeGame() =>
        Get<DailyChallengesGameResponse>("daily_challenges/game");

    /// <summary>
    /// The move lies under its board, so board "7" gives games: { "7": { move } }. The path names
    /// no board, hence the id is also the hash.
    /// </summary>
    public Task<ServiceClientResult<DailyChallengeMoveResponse>> SendDailyChallengeMove(
        string boardId,
        DailyChallengeMoveCreateParams move
    ) =>
        Post<DailyChallengeMoveResponse>(
            "daily_challenges/move",
            new { games = new Dictionary<string, object> { [boardId] = new { move } } },
            hash: boardId,
            with: Quietly
        );
}
