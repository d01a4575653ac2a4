/*
 * Brings together the challenges that the kinds of other features provide; of its own it stores
 * only which types a player has left. Queries, single ids and the answer to opting in or out end
 * in the Find that takes types and two times: it skips types left, asks the kinds, cuts to the
 * period and completes the result. News goes the other way: a feature passes a challenge it holds
 * to TellProgress or TellElsewhere, which complete and push it. Map must have run first, since it
 * takes over the list of kinds.
 */
using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>
/// Answers what clients ask of challenges, whichever feature they belong to, and tells them at once how the player gets on.
/// </summary>
internal sealed class Challenges : IBackendFeature
{
    private const string Progress = "hqx|challenge-progress";
    private const int DefaultDaysAhead = 7;

    /// <summary>Each has to be put together anew.</summary>
    private const int MostAtOnce = 50;
    private static readonly TimeSpan Recently = TimeSpan.FromDays(14);

    // There is no crowd to spread: what comes next is fetched as soon as a challenge has ended.
    private static readonly NetworkCallConfigOverride[] Policies =
    [
        new()
        {
            RequestId = "get_users_challenges_by_type",
            FetchType = "ChallengeExpiration",
            JitterSeconds = 0,
        },
        // A season's next level is sold as a package, and costs less with each key.
        new() { RequestId = "get_packages_index", FreshnessSeconds = 0 },
    ];

    private List<ChallengeKind> _kinds = [];
    /// <summary>
    /// Read from the content at the first need. The same dictionary then goes into many challenges,
    /// so it mustn't be changed through one of them.
    /// </summary>
    private Dictionary<string, float>? _versions;

    /// <summary>
    /// A row means that the player has left the type; without one he takes part. No reference to
    /// accounts clears it, so Forget does.
    /// </summary>
    public IReadOnlyList<string> Schema =>
        [
            """
                create table challenges_left (
                    player integer not null,
                    type text not null,
                    primary key (player, type)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        _kinds = routes.ChallengeKinds;
        routes.Hqx.Get("users/challenges", call => Reply.With(new ChallengesResponse { Challenges = [.. Find(call)] }));
        routes.Hqx.Put("challenges/opt_in", call => Choose(call, ChallengeOptInStatus.In));
        routes.Hqx.Put("challenges/opt_out", call => Choose(call, ChallengeOptInStatus.Out));
        routes.On<SettingsShown>((_, news) => news.Document["NetworkCallOverrides"] = JArray.FromObject(Policies));
    }

    public void Forget(Call call, HqxId player) =>
        call.Data.Run($"delete from challenges_left where player = {player.Value}");

    /// <summary>A challenge as clients get it now; none when it is over or unknown.</summary>
    public ChallengeResponse? Find(Call call, HqxId player, long id)
    {
        // The id itself says type and start: 83,000,024 is type 1, begun 24 hours after the first
        // hour of 2020. The 3, for those that begin together, isn't read back, and others of the
        // type may run at that moment, so the id is compared as well.
        var (type, start) = ChallengeKind.Read(id);
        return Find(call, player, [type], start, start).FirstOrDefault(challenge => challenge.Id == id);
    }

    /// <summary>
    /// Tells the player's clients how a challenge stands. Whatever he wins by it is given before, so that they know it by then.
    /// </summary>
    /// <param name="reached">The goals that were reached just now.</param>
    /// <param name="isOver">He has just reached the last one.</param>
    public void TellProgress(
        Call call,
        HqxId player,
        ChallengeResponse challenge,
        IReadOnlyCollection<ChallengeProgress> reached,
        bool isOver = false
    )
    {
        Complete(call, challenge);
        // The badge counts as just won when its stored time is this very call's second, so it must
        // be awarded before this is called. One won earlier keeps its old time and is left out.
        var news = new ChallengeHubletProgressResponse
        {
            ChallengeEvent = isOver
                ? ChallengeHubletProgressResponse.Completion
                : ChallengeHubletProgressResponse.Progression,
            Challenge = challenge,
            // Whoever had it before hasn't won it.
            Award =
                isOver && challenge.Badge is { } badge && Badges.TimeOf(call, player, badge.BadgeId) == call.Unix
                    ? new ChallengeAward { Badges = [badge] }
                    : null,
        };
        call.Last(player, () =>
        {
            call.Push([player], Progress, news);
            foreach (var goal in reached)
                call.Push(
                    [player],
                    "hqx|goal-completion",
                    new HubletGoalCompletion
                    {
                        ChallengeId = challenge.Id,
                        ValueToReach = goal.GoalValue,
                        Type = goal.Type.BackingValue,
                        Subtype = goal.Subtype,
                    }
                );
        });
    }

    /// <summary>Tells the player's other devices what he has done in a challenge with this one.</summary>
    public void TellElsewhere(Call call, ChallengeResponse challenge) =>
        call.PushElsewhere(
            Progress,
            new ChallengeHubletProgressResponse
            {
                ChallengeEvent = ChallengeHubletProgressResponse.Progression,
                Challenge = Complete(call, challenge),
            }
        );

    private IEnumerable<ChallengeResponse> Find(Call call)
    {
        var ids = call.Question.QueryList("challenge_ids");
        // Named ids override all other parameters. What is no number, or isn't found, is left out
        // without an error.
        if (ids.Length > 0)
            return ids.Take(MostAtOnce)
                .Select(id => long.TryParse(id, out var number) ? Find(call, call.Player, number) : null)
                .OfType<ChallengeResponse>();
        var daysAhead = Math.Clamp(call.Question.QueryNumber("future_challenge_days_ahead") ?? DefaultDaysAhead, 0, 60);
        // Kept within int, so that the cast below loses nothing; without a limit in the query
        // there is none.
        var limit = Math.Clamp(call.Question.QueryNumber("future_challenge_limit") ?? int.MaxValue, 0, int.MaxValue);
        var current =
            call.Question.Query("only_personal_challenges") == "true"
                ? _kinds.Where(kind => kind.IsPersonal).Select(kind => kind.Type)
                : TypesIn(call, "challenge_types");
        // This and the next search also bring what is running now, since it overlaps both periods;
        // the filters below take it out.
        var past = Find(
            call,
            call.Player,
            TypesIn(call, "recently_expired_challenge_types"),
            call.Now - Recently,
            call.Now
        );
        var future = Find(
            call,
            call.Player,
            TypesIn(call, "future_challenge_types"),
            call.Now,
            call.Now.AddDays(daysAhead)
        );
        // No challenge falls into two groups: one that ends this second is past, and one that
        // begins this second is current. The limit keeps the earliest to begin, over all types
        // together.
        return
        [
            .. past.Where(challenge => challenge.EndedAtTimestamp <= call.Unix),
            .. Find(call, call.Player, current, call.Now, call.Now),
            .. future
                .Where(challenge => challenge.StartedAtTimestamp > call.Unix)
                .OrderBy(challenge => challenge.StartedAtTimestamp)
                .Take((int)limit),
        ];
    }

    /// <summary>
    /// The start counts and the end doesn't: with both times equal, what ends at that second is
    /// out. A type asked twice is searched once, and left types are dropped before their kinds are
    /// asked.
    /// </summary>
    private IEnumerable<ChallengeResponse> Find(
        Call call,
        HqxId player,
        IEnumerable<ChallengeType> types,
        DateTimeOffset since,
        DateTimeOffset until
    ) =>
        from type in types.Distinct()
        where !HasLeft(call, player, type)
        from kind in _kinds
        where kind.Type == type
        from challenge in kind.Find(call, player, since, until)
        where
            challenge.StartedAtTimestamp <= until.ToUnixTimeSeconds()
            && challenge.EndedAtTimestamp > since.ToUnixTimeSeconds()
        select Complete(call, challenge);

    private ChallengeResponse Complete(Call call, ChallengeResponse challenge)
    {
        challenge.Status = new(ChallengeStatus.Published);
        challenge.MinVersions ??= _versions ??= ReadVersions(call.Options.Content);
        challenge.UpdatedAtTimestamp = call.Unix;
        return challenge;
    }

    /// <summary>A client hears of no progress in challenges that don't name its edition.</summary>
    private static Dictionary<string, float> ReadVersions(BackendContent content)
    {
        using var file = content.Open("AppInfo.json");
        // Without the file, or without the names in it, both become "" and Distinct leaves one;
        // ToDictionary would throw on a repeated key.
        var app = file is null ? [] : BackendJson.Read<JObject>(file) ?? [];
        return new[] { "HqxBundleNamePhone", "HqxBundleNameTablet" }
            .Select(name => app.Value<string>(name) ?? "")
            .Distinct()
            .ToDictionary(name => name, _ => 0f);
    }

    private Reply Choose(Call call, ChallengeOptInStatus choice)
    {
        var type = call.Question.ReadObject().TextAt("challenge_type").StringEnumOrDefault<ChallengeType>();
        if (type == ChallengeType.Invalid)
            return Reply.Refuse(400);
        var name = type.GetEnumStringValue();
        if (choice == ChallengeOptInStatus.Out)
            call.Data.Run($"insert or ignore into challenges_left values ({call.Player.Value}, {name})");
        else
            call.Data.Run($"delete from challenges_left where player = {call.Player.Value} and type = {name}");
        // Searched after the change is stored: opting out gives an empty list, opting in what runs
        // now. Doing either twice changes nothing more.
        return Reply.With(
            new ChallengesResponse
            {
                Challenges = [.. Find(call, call.Player, [type], call.Now, call.Now)],
                ChallengeTypes = new() { [name] = new(choice) },
            }
        );
    }

    /// <summary>
    /// Must compare the same string that Choose stores, or leaving would have no effect.
    /// </summary>
    private static bool HasLeft(Call call, HqxId player, ChallengeType type) =>
        call.Data.Number(
            $"select 1 from challenges_left where player = {player.Value} and type = {type.GetEnumStringValue()}"
        ) != null;

    /// <summary>
    /// A name it doesn't know becomes the default type instead of refusing the request, unlike in
    /// Choose.
    /// </summary>
    private static IEnumerable<ChallengeType> TypesIn(Call call, string name) =>
        call.Question.QueryList(name).Select(StringEnumExtensions.StringEnumOrDefault<ChallengeType>);
}
