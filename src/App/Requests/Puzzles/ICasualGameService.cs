using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface ICasualGameService
{
    Task<ServiceClientResult<ChallengesResponse>> RecordProgress(WheelProgress progress, WordWheelGameData gameData);

    /// <param name="key">Of one that has been asked for with it before.</param>
    Task<ServiceClientResult<CasualGamesUsePowerupResponse>> UsePowerup(WheelHint hint, string? key = null);

    /// <summary>Asks for the wheels that cost nothing.</summary>
    /// <returns>Those that have come.</returns>
    Task<ServiceClientResult<WordWheelGameData>> UnlockBonusPuzzle(int challengeId);
}
