using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface ICasualGameService
{
    Task<ServiceClientResult<ChallengesResponse>> RecordProgress(int challengeId, WordWheelGameData gameData);

    /// <param name="key">The same for a hint that is asked for again.</param>
    Task<ServiceClientResult<CasualGamesUsePowerupResponse>> UsePowerup(int challengeId, string key);

    /// <summary>Asks for the wheels that cost nothing.</summary>
    /// <returns>Those that have come.</returns>
    Task<ServiceClientResult<WordWheelGameData>> UnlockBonusPuzzle(int challengeId);
}
