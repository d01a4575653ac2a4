using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

// The larger pass brings another move in solo games, again and again.
public sealed partial class RewardsPassUIManager
{
    // The back end's clock may be a little behind.
    private const int FreeSoloChallengeDesperateBuyCoolDownBufferSeconds = 3;

    public bool ShouldShowFreeSoloChallengeDesperateBuy =>
        _pass is { HasActiveChallenge: true, RppSoloChallengeDesperateBuyRechargeInMinutes: > 0 };

    public bool HasPlusForCurrentSeason => Season?.HasPlus == true;

    public int FreeSoloChallengeDesperateBuyCount => Season?.AvailableFreeSoloChallengeDesperateBuy ?? 0;

    /// <summary>Until there is another one, in seconds.</summary>
    public long TimeRemainingForFreeSoloChallengeDesperateBuy =>
        Math.Max(
            0,
            (Season?.NextFreeSoloChallengeDesperateBuyTime ?? 0)
                + FreeSoloChallengeDesperateBuyCoolDownBufferSeconds
                - TimeUtils.ServerUnix()
        );

    public Task RefreshFreeSoloChallengeDesperateBuy() =>
        _challenges.FetchPersonalChallenges(ChallengePollType.DesperateBuyRewardsPassRefresh, force: true);
}
