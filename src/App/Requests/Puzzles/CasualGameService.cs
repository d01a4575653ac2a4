/*
 * Turns what the player does with word wheels into POST requests, choosing for each how it is to
 * be sent.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class CasualGameService(IQSRService service) : HqxClient(service), ICasualGameService
{
    /// <summary>
    /// The challenge id is passed as latestOf, so progress is told apart by challenge and not by
    /// wheel.
    /// </summary>
    public Task<ServiceClientResult<ChallengesResponse>> RecordProgress(
        WheelProgress progress,
        WordWheelGameData gameData
    ) =>
        Post<ChallengesResponse>(
            "casual_games/record_progress",
            new { challenge_id = progress.ChallengeId, game_data = gameData },
            with: MustArrive(progress, latestOf: $"{progress.ChallengeId}", isQuiet: true)
        );

    /// <summary>
    /// The body is an empty object; the challenge id travels beside it as a pair.
    /// </summary>
    public Task<ServiceClientResult<CasualGamesUsePowerupResponse>> UsePowerup(WheelHint hint, string? key) =>
        Post<CasualGamesUsePowerupResponse>(
            "casual_games/power_up",
            new { },
            [("challenge_id", hint.ChallengeId)],
            with: MustArrive(hint, key)
        );

    /// <summary>
    /// Sends paid_to_unlock as false in every case, so this can't be used for a purchase.
    /// </summary>
    public Task<ServiceClientResult<WordWheelGameData>> UnlockBonusPuzzle(int challengeId) =>
        Post<WordWheelGameData>(
            "casual_games/unlock_bonus_puzzle",
            new { challenge_id = challengeId, paid_to_unlock = false },
            with: Quietly
        );
}
