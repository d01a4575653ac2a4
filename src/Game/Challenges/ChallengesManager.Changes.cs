using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// What happens to challenges while the app is open.
public sealed partial class ChallengesManager
{
    /// <summary>When each challenge begins or ends, as far as others were told; 0 after its end.</summary>
    private readonly Dictionary<int, long> _nextChanges = [];

    /// <summary>For each challenge when the back end last told of it unasked, by a message or beside something else.</summary>
    private readonly Dictionary<int, int> _messages = [];

    /// <summary>For each challenge when it was asked for whose answer counts now.</summary>
    private readonly Dictionary<int, int> _answers = [];

    /// <summary>Those that messages have changed within this frame.</summary>
    private readonly HashSet<int> _untold = [];

    /// <summary>Questions and messages are counted in their order.</summary>
    private int _now;

    /// <summary>
    /// Keeps what the answer to a deed has told of a challenge. What was asked for before may not know of the deed.
    /// </summary>
    public void SaveTold(ChallengeModel challenge)
    {
        _messages[challenge.Id] = ++_now;
        Save();
    }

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
        if (challenge.UpdatedAtTimestamp < ChallengeMap[challenge.Id].UpdatedAtTimestamp)
            // An answer has overtaken it, or somebody has set the clock back.
            FetchChallengeById(ChallengePollType.ChallengeUpdate, challenge.Id, force: true)
                .DoNotAwait(Log<ChallengesManager>.Instance);
        else
        {
            _messages[challenge.Id] = ++_now;
            if (UpdateChallenge(challenge))
                TellOnce(challenge.Id).DoNotAwait(Log<ChallengesManager>.Instance);
            Save();
        }
        if (news is { ChallengeEvent: ChallengeHubletProgressResponse.Completion, Award.Badges: [var badge, ..] })
            _badges.UpdateBadgeForProfile(_users.CurrentUser?.Profile, badge, $"{TimeUtils.ServerUnix()}");
    }

    /// <summary>A word moves several challenges, each with a message of its own. They come together, and are told so.</summary>
    private async Task TellOnce(int id)
    {
        _untold.Add(id);
        if (_untold.Count > 1)
            return;
        await Task.Yield();
        int[] ids = [.. _untold];
        _untold.Clear();
        Tell(ids);
    }

    private bool IsForThisVersion(ChallengeResponse challenge) =>
        challenge.MinVersions?.TryGetValue(_app.BundleName, out var needed) == true
        && StringUtil.TryParseInvariant(_app.BundleVersion, out float version)
        && version >= needed;

    /// <summary>Ladders of solo games have their season's beginning and end.</summary>
    private static long NextChangeOf(ChallengeModel challenge) =>
        challenge.IsExpired || challenge.Type == ChallengeType.SoloSeries ? 0
        : challenge.IsUpcoming ? challenge.StartedAtTimestamp
        : challenge.EndedAtTimestamp;

    private void AwaitChange(int id)
    {
        var next = _nextChanges[id] = NextChangeOf(ChallengeMap[id]);
        if (next > 0)
            _moments.HasCome(next);
    }

    /// <summary>A challenge may have begun or ended, or the clock was set.</summary>
    private void OnMoment(object? sender, EventArgs? e)
    {
        var isClockBack = false;
        foreach (var (id, known) in _nextChanges.ToList())
        {
            // Whoever was told of an earlier one may have changed this one.
            if (!ChallengeMap.ContainsKey(id))
                continue;
            AwaitChange(id);
            if (_nextChanges[id] == known)
                continue;
            isClockBack |= ChallengeMap[id].IsUpcoming;
            HandleStateChange(ChallengeMap[id]);
        }
        // What runs again was over, and is known no more.
        if (isClockBack)
            FetchAll();
    }

    private void HandleStateChange(ChallengeModel challenge)
    {
        if (challenge is { IsExpired: true, Group: ChallengeGroup.Classic })
            FetchNext(challenge.Type).DoNotAwait(Log<ChallengesManager>.Instance);
        Tell([challenge.Id]);
    }

    /// <summary>If the line is away just then, all of them come when it is back.</summary>
    private async Task FetchNext(ChallengeType ended)
    {
        var isKnown = await FetchClassicChallengesByType(
            ChallengePollType.ChallengeExpiration,
            ended == ChallengeType.SoloSeriesSequence ? [ended, ChallengeType.SoloSeries] : [ended],
            shouldPrune: true,
            force: false
        );
        if (!isKnown)
            await _classic.Begin();
    }
}
