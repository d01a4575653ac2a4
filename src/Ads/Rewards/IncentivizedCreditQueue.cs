using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Lexaloo.Common.Tasks;

namespace Brisko.Ads.Engine;

/// <summary>
/// Has the ad server settle what players have earned: at once, at the next start, when the connection is back, and every few
/// minutes until it answers.
/// </summary>
public sealed class IncentivizedCreditQueue(
    AdServer server,
    IReportService reports,
    InitializationConfiguration configuration,
    PreferencesBase preferences
) : IDisposable
{
    private readonly PendingCreditStorage _storage = new(preferences, server.Player);
    private readonly HashSet<string> _underWay = [];
    private readonly int _seconds = configuration.GetConfig("incentivizedCreditRetryInterval", 300);
    private readonly int _limit = configuration.GetConfig("incentivizedCreditRetryLimit", 10);
    private TaskDelayer? _next;

    /// <summary>Tells each time what the server has said.</summary>
    public event Action<UniDravCredit, CreditAnswer>? Validated;

    /// <summary>Asks for all that waits now, and then every few minutes.</summary>
    public void Start()
    {
        _next?.Cancel();
        foreach (var credit in _storage.GetPendingCredits())
            Settle(credit);
        _next = new(_seconds, Start);
    }

    public void AddCredit(UniDravCredit credit)
    {
        if (!credit.IsComplete)
            return;
        _storage.SaveCredit(credit);
        Settle(credit);
    }

    public void Dispose() => _next?.Cancel();

    private void Settle(UniDravCredit credit)
    {
        if (credit.NotificationCount >= _limit)
        {
            reports.ReportIncentivizedCreditNotify(credit, isLimitReached: true);
            _storage.RemoveCredit(credit);
        }
        else if (_underWay.Add(credit.RewardClaim))
            ValidateCredit(credit).DoNotAwait(Log<IncentivizedCreditQueue>.Instance);
    }

    private async Task ValidateCredit(UniDravCredit credit)
    {
        credit.NotificationCount++;
        _storage.SaveCredit(credit);
        reports.ReportIncentivizedCreditNotify(credit, isLimitReached: false);
        reports.ReportActivityRewardValidation("started", credit);
        var answer = await server.CompleteActivity(credit);
        _underWay.Remove(credit.RewardClaim);
        reports.ReportActivityRewardValidation(answer.Reward is null ? "failed" : "success", credit);
        if (!answer.HasCome)
        {
            // However long the player has no connection, he loses nothing by it.
            credit.NotificationCount--;
            _storage.SaveCredit(credit);
        }
        if (answer.IsSettled)
        {
            reports.ReportIncentivizedCreditProcessed(credit);
            _storage.RemoveCredit(credit);
        }
        Validated?.Invoke(credit, answer);
    }
}
