/*
 * Reads achievements from the back end through three GET requests without parameters. Definitions
 * and levels lie under achievements, while the progress lies under users; each method hands on the
 * result of Get unchanged.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class AchievementsService(IQSRService service) : HqxClient(service), IAchievementsService
{
    public Task<ServiceClientResult<AchievementDefinitionFetchResponse>> FetchAchievementDefinitions() =>
        Get<AchievementDefinitionFetchResponse>("achievements");

    public Task<ServiceClientResult<AchievementProgressFetchResponse>> FetchAchievementProgress() =>
        Get<AchievementProgressFetchResponse>("users/achievements");

    public Task<ServiceClientResult<AchievementLevelsResponse>> FetchLevels() =>
        Get<AchievementLevelsResponse>("achievements/levels");
}
