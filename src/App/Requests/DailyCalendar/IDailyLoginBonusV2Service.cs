using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IDailyLoginBonusV2Service
{
    Task<ServiceClientResult<DailyLoginBonusV2FetchResponse>> FetchDailyLoginBonusCalendar();

    /// <summary>The player has seen his week, which begins with it.</summary>
    Task<ServiceClientResult<EmptyResponse>> StartWeeklyTimer();

    Task<ServiceClientResult<DailyLoginBonusV2ClaimResponse>> ClaimDailyLoginBonusCalendar(
        DailyLoginClaimRequest reward
    );
}
