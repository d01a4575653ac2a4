/*
 * Declares the reads of achievements: their definitions, the player's progress and the levels.
 * AchievementsService answers them with GET requests.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IAchievementsService
{
    Task<ServiceClientResult<AchievementDefinitionFetchResponse>> FetchAchievementDefinitions();

    Task<ServiceClientResult<AchievementProgressFetchResponse>> FetchAchievementProgress();

    Task<ServiceClientResult<AchievementLevelsResponse>> FetchLevels();
}
