using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Schedulers;
using Lexaloo.App;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// What happens to challenges while the app is open.
public sealed partial class ChallengesManager
{
    private readonly Dictionary<int, ScheduledAction> _timers = [];

    /// <summary>For each challenge the number of the last message about it.</summary>
    private readonly Dictionary<int, int> _messages = [];
    private int _messageCount;

    /// <summary>For screens that show challenges: fetches them if one has ended since the last time.</summary>
    public void CheckAndUpdateExpiredChallenges(ChallengePollType pollType)
    {
        var nextEnd = ChallengeMap
            .Values.Select(static challenge => challenge.EndedAtTimestamp)
            .Where(end => end > _lastChallengesFetchTime)
            .DefaultIfEmpty()
            .Min();
        if (nextEnd <= TimeUtils.ServerUnix())
            FetchChallenges(pollType, force: true);
    }

    public void OnEvent(WarmLaunchedEvent eventData) => FetchChallenges(ChallengePollType.WarmLaunch, force: false);

    public void OnEvent(ChallengeProgressedHubletEvent eventData)
    {
        var news = eventData.Progress;
        if (
            news.ChallengeEvent
                is not (ChallengeHubletProgressResponse.Progression or ChallengeHubletProgressResponse.Completion)
            || news.Challenge is not { } challenge
            || !ChallengeMap.ContainsKey(challenge.Id)
            || !IsForThisVersion(challenge)
        )
            return;
        _messages[challenge.Id] = ++_messageCount;
        if (UpdateChallenge(challenge))
            Tell([challenge.Id]);
        Save();
        if (news is { ChallengeEvent: ChallengeHubletProgressResponse.Completion, Award.Badges: [var badge, ..] })
            _badges.UpdateBadgeForProfile(_users.CurrentUser?.Profile, badge, $"{TimeUtils.ServerUnix()}");
    }

    private bool IsForThisVersion(ChallengeResponse challenge) =>
        challenge.MinVersions?.TryGetValue(_app.BundleName, out var needed) == true
        && StringUtil.TryParseInvariant(_app.BundleVersion, out float version)
        && version >= needed;

    /// <summary>What was told while the line was down was told to nobody.</summary>
    private void OnLineChanged(object? sender, EventArgs? e)
    {
        if (_line!.IsConnectedAndLogin.Value)
            FetchAll();
    }

    /// <summary>Waits for the challenge's beginning or end. Ladders of solo games have their season's.</summary>
    private void UpdateStateChangeTimeout(int id)
    {
        if (_timers.Remove(id, out var armed))
            _scheduler.Cancel(armed);
        if (
            GetChallengeById(id) is not { StateChangeInSeconds: > 0 and var seconds } challenge
            || challenge.Type == ChallengeType.SoloSeries
        )
            return;
        var timer = new ScheduledAction(_scheduler.Elapsed + TimeSpan.FromSeconds(seconds), () =>
            HandleStateChange(id)
        );
        _timers.Add(id, timer);
        _scheduler.Schedule(timer);
    }

    private void HandleStateChange(int id)
    {
        if (GetChallengeById(id) is { } challenge)
        {
            if (challenge is { IsExpired: true, Group: ChallengeGroup.Classic })
                FetchClassicChallengesByType(
                        ChallengePollType.ChallengeExpiration,
                        challenge.Type == ChallengeType.SoloSeriesSequence
                            ? [challenge.Type, ChallengeType.SoloSeries]
                            : [challenge.Type],
                        shouldPrune: true,
                        force: false
                    )
                    .DoNotAwait(Log<ChallengesManager>.Instance);
            Tell([id]);
        }
        UpdateStateChangeTimeout(id);
    }
}
