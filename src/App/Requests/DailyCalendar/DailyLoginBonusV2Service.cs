/*
 * Reads the login calendar, starts its week and claims a reward from it, each as one request on
 * the same path or below it.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class DailyLoginBonusV2Service(IQSRService service) : HqxClient(service), IDailyLoginBonusV2Service
{
    private const string Path = "daily_login_calendar_rewards";

    public Task<ServiceClientResult<DailyLoginBonusV2FetchResponse>> FetchDailyLoginBonusCalendar() =>
        Get<DailyLoginBonusV2FetchResponse>(Path);

    public Task<ServiceClientResult<EmptyResponse>> StartWeeklyTimer() =>
        Put<EmptyResponse>($"{Path}/start_weekly_timer", with: Quietly);

    /// <summary>
    /// The time in the body is the server's, read when the claim is built. The reward goes into the
    /// body and to MustArrive alike.
    /// </summary>
    public Task<ServiceClientResult<DailyLoginBonusV2ClaimResponse>> ClaimDailyLoginBonusCalendar(
        DailyLoginClaimRequest reward
    ) =>
        Post<DailyLoginBonusV2ClaimResponse>(
            Path,
            new { reward, time = TimeUtils.ServerUnix() },
            with: MustArrive(reward)
        );
}
