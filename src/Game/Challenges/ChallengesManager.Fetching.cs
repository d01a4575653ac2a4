/*
 * Brings the back end's challenges into ChallengeMap and takes out those that are over. A fetch
 * names its request with a question text; Ask lets equal questions share one task, and Repeat adds
 * a round when a forced one comes in between. The innermost Fetch numbers the request with _now,
 * drops what a later answer already brought, updates the models, tells their ids, prunes and
 * saves. Future challenges pass only through Ask and leave the map alone; Choose takes models out
 * but adds none.
 */
using Brisko.Core.QLogger;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public sealed partial class ChallengesManager
{
    private long _lastChallengesFetchTime;
    /// <summary>
    /// Moves only when an answer that was asked to include future ones has been taken over; 0 after
    /// log-out, so the next personal fetch asks for them again.
    /// </summary>
    private long _lastFutureFetchTime;

    /// <summary>Whoever asks the same while it is being asked gets its answer.</summary>
    private readonly Dictionary<string, Task> _questions = [];

    /// <summary>Those that are asked once more, as soon as the answer to the same question is there.</summary>
    private readonly Dictionary<string, Task<bool>> _repeated = [];

    public void FetchChallenges(ChallengePollType pollType, bool force)
    {
        _lastChallengesFetchTime = TimeUtils.ServerUnix();
        FetchClassicChallenges(pollType, force).DoNotAwait(Log<ChallengesManager>.Instance);
        FetchPersonalChallenges(pollType, force).DoNotAwait(Log<ChallengesManager>.Instance);
    }

    /// <returns>Whether the challenges are as the back end has them.</returns>
    public Task<bool> FetchClassicChallenges(ChallengePollType pollType, bool force) =>
        Fetch(
            "classic",
            isForced => _service.FetchClassicChallenges($"{pollType}", isForced),
            force,
            ChallengeService.AllClassicChallengeTypes
        );

    /// <inheritdoc cref="FetchClassicChallenges"/>
    public async Task<bool> FetchPersonalChallenges(ChallengePollType pollType, bool force)
    {
        // The request sets it and the pruning reads it, so both speak of the same round even when
        // the request is repeated.
        var includesFuture = false;
        return await Fetch(
            "personal",
            isForced =>
            {
                // With an interval of 3600 and a last fetch at 10000, a request at 13599 leaves
                // the future out and one at 13600 includes it.
                includesFuture =
                    TimeUtils.ServerUnix()
                    >= _lastFutureFetchTime
                        + _config.CurrentConfiguration.FuturePersonalChallengesFreshnessIntervalInSeconds;
                return _service.FetchPersonalChallenges(includesFuture, $"{pollType}", isForced);
            },
            force,
            told =>
            {
                // When the future wasn't asked for, its absence from the answer proves nothing, so
                // upcoming challenges stay.
                DeleteStaleChallenges(
                    told,
                    static challenge => challenge.Group == ChallengeGroup.Personal,
                    includesFuture
                );
                foreach (var challenge in PersonalChallenges)
                    challenge.InitializePendingGoals();
                if (includesFuture)
                    _lastFutureFetchTime = TimeUtils.ServerUnix();
            }
        );
    }

    /// <param name="shouldPrune">Those of these types that the back end leaves out are over.</param>
    /// <inheritdoc cref="FetchClassicChallenges"/>
    public Task<bool> FetchClassicChallengesByType(
        ChallengePollType pollType,
        IReadOnlyList<ChallengeType> types,
        bool shouldPrune,
        bool force
    ) =>
        Fetch(
            $"{string.Join(' ', types)} {shouldPrune}",
            isForced => _service.FetchChallengesByType(types, $"{pollType}", isForced),
            force,
            shouldPrune ? types : []
        );

    /// <inheritdoc cref="FetchClassicChallenges"/>
    public Task<bool> FetchChallengeById(ChallengePollType pollType, long challengeId, bool force)
    {
        if (challengeId >= 1)
            return Fetch(
                $"{challengeId}",
                isForced => _service.FetchChallengeById(challengeId, $"{pollType}", isForced),
                force,
                []
            );
        Log<ChallengesManager>.Warn("Invalid id {0} passed to {1}", challengeId, nameof(FetchChallengeById));
        return Task.FromResult(false);
    }

    /// <summary>Only looks at what is to come; it isn't kept.</summary>
    public Task<IReadOnlyList<ChallengeResponse>> FetchFutureChallenges(
        ChallengePollType pollType,
        IReadOnlyList<ChallengeType> types,
        int limit,
        IReadOnlyList<ChallengeType> includeChallengeConfigTypes
    ) =>
        Ask($"future {string.Join(' ', types)} {limit} {string.Join(' ', includeChallengeConfigTypes)}", () =>
            FetchFuture(pollType, types, limit, includeChallengeConfigTypes)
        );

    public Task OptIn(ChallengeType type) => Choose(type, () => _service.OptIn(type));

    public Task OptOut(ChallengeType type) => Choose(type, () => _service.OptOut(type));

    private async Task<IReadOnlyList<ChallengeResponse>> FetchFuture(
        ChallengePollType pollType,
        IReadOnlyList<ChallengeType> types,
        int limit,
        IReadOnlyList<ChallengeType> includeChallengeConfigTypes
    )
    {
        // The empty list may mean no types, none to come or a failed request; only the last is
        // logged.
        if (types.Count == 0)
            return [];
        var answer = await _service.FetchFutureChallenges(
            types,
            limit,
            includeChallengeConfigTypes,
            $"{pollType}",
            force: true
        );
        if (answer.IsSuccessful)
            return answer.ResponseValue?.Challenges ?? [];
        Log<ChallengesManager>.Error("Future challenges of {0} didn't come: {1}", types, answer.ErrorInfo);
        return [];
    }

    /// <summary>
    /// A caller with another pollType shares the running answer, since that isn't in the question's
    /// text. A task that has ended, even with a failure, isn't reused: the question is asked anew.
    /// </summary>
    private Task<T> Ask<T>(string question, Func<Task<T>> ask)
    {
        if (_questions.GetValueOrDefault(question) is Task<T> { IsCompleted: false } same)
            return same;
        var answer = ask();
        _questions[question] = answer;
        return answer;
    }

    private Task<bool> Fetch(
        string question,
        Func<bool, Task<ServiceClientResult<ChallengesResponse>>> ask,
        bool force,
        IReadOnlyList<ChallengeType> typesToPrune
    ) => Fetch(question, ask, force, told =>
        {
            // An empty list prunes nothing: a single id, or types fetched without shouldPrune, say
            // nothing about the rest.
            if (typesToPrune.Count > 0)
                DeleteStaleChallenges(
                    told,
                    challenge => challenge.Group == ChallengeGroup.Classic && typesToPrune.Contains(challenge.Type),
                    includeFuture: true
                );
        });

    /// <summary>
    /// Three forced calls in a row make two requests: the second waits in _repeated for the first
    /// to end, and the third gets the second's task. An unforced call just joins what is running.
    /// </summary>
    private Task<bool> Fetch(
        string question,
        Func<bool, Task<ServiceClientResult<ChallengesResponse>>> ask,
        bool force,
        Action<HashSet<int>> prune
    )
    {
        Func<Task<bool>> fetch = () => Fetch(ask, force, prune);
        // What is being asked may not know of the latest.
        if (force && _questions.GetValueOrDefault(question) is Task<bool> { IsCompleted: false } earlier)
            return _repeated.GetValueOrDefault(question) ?? (_repeated[question] = Repeat(question, earlier, fetch));
        return Ask(question, fetch);
    }

    /// <summary>
    /// WhenAny doesn't throw when the earlier task fails. The entry leaves _repeated before asking,
    /// so a forced call during this round can line up another; if Forget has cleared it, the result
    /// is false.
    /// </summary>
    private async Task<bool> Repeat(string question, Task earlier, Func<Task<bool>> fetch)
    {
        // However it ends.
        await Task.WhenAny(earlier);
        // Whoever has logged out meanwhile asks nothing more.
        return _repeated.Remove(question) && await Ask(question, fetch);
    }

    private async Task<bool> Fetch(
        Func<bool, Task<ServiceClientResult<ChallengesResponse>>> ask,
        bool force,
        Action<HashSet<int>> prune
    )
    {
        await WhenInitialized;
        await _users.WhenCurrentUser;
        // Taken after both waits, so that it marks the moment of asking. Asked as 7, an answer
        // holding a challenge with message number 8 is dropped and asked again as 9 or later,
        // which 8 doesn't exceed.
        var asked = ++_now;
        var answer = await ask(force);
        // Nothing is updated, pruned or saved here: what the map holds counts as current.
        if (ServiceClientUtils.IsFreshResult(answer) || ServiceClientUtils.IsDuplicateResult(answer))
            return true;
        if (answer is not { IsSuccessful: true, ResponseValue: { } told })
        {
            Log<ChallengesManager>.Error("Challenges didn't come: {0}", answer.ErrorInfo);
            return false;
        }
        var challenges = told.Challenges ?? [];
        // Nobody knows whether what was told meanwhile is newer.
        if (challenges.Exists(challenge => _messages.GetValueOrDefault(challenge.Id) > asked))
            return await Fetch(ask, force: true, prune);
        // The answer to a later question may have been quicker.
        var newer = _answers.Where(answer => answer.Value > asked).Select(static answer => answer.Key).ToHashSet();
        // If request 5 is answered after request 6, the challenges that 6 brought keep its version
        // and are dropped from this answer.
        challenges.RemoveAll(challenge => newer.Contains(challenge.Id));
        foreach (var challenge in challenges)
            _answers[challenge.Id] = asked;
        // UpdateChallenge does its work inside this query; the list is filled completely before
        // the event goes out, and holds only ids that were taken over.
        Tell([.. challenges.Where(UpdateChallenge).Select(static challenge => challenge.Id)]);
        // Ids from later answers count as told, or this older answer could delete them. Refused
        // challenges count too, since the back end still has them.
        prune([.. newer, .. challenges.Select(static challenge => challenge.Id)]);
        Save();
        return true;
    }

    /// <summary>
    /// Removes the challenges of this type that the answer doesn't name, upcoming ones included;
    /// those it names aren't updated here. WeeklyChallengeOptedOut changes only when the answer
    /// names the weekly type.
    /// </summary>
    private async Task Choose(ChallengeType type, Func<Task<ServiceClientResult<ChallengesResponse>>> ask)
    {
        await WhenInitialized;
        var answer = await ask();
        if (answer is not { IsSuccessful: true, ResponseValue: { } told })
        {
            Log<ChallengesManager>.Error("The choice about {0} wasn't taken: {1}", type, answer.ErrorInfo);
            return;
        }
        if (told.ChallengeTypes?.TryGetValue(ChallengeType.Weekly.GetEnumStringValue(), out var choice) == true)
            Model.WeeklyChallengeOptedOut = choice == ChallengeOptInStatus.Out;
        DeleteStaleChallenges(
            [.. (told.Challenges ?? []).Select(static challenge => challenge.Id)],
            challenge => challenge.Type == type,
            includeFuture: true
        );
        Save();
    }

    /// <returns>Whether it could be taken over.</returns>
    private bool UpdateChallenge(ChallengeResponse response)
    {
        if (!IsChallengeValid(response))
        {
            Log<ChallengesManager>.Warn("Challenge {0} is skipped: this version doesn't know its kind", response.Id);
            return false;
        }
        // The model is made for its type, so a known id that comes with another type is refused
        // and its old model stays.
        if (!ChallengeMap.TryGetValue(response.Id, out var challenge))
            ChallengeMap.Add(response.Id, challenge = ChallengeModels.Make(response.Type.Value));
        else if (response.Type != challenge.Type)
        {
            Log<ChallengesManager>.Error("Challenge {0} was {1}, not {2}", response.Id, challenge.Type, response.Type);
            return false;
        }
        challenge.Update(response);
        AwaitChange(response.Id);
        return true;
    }

    /// <summary>
    /// A missing or empty Progress passes, since null isn't false; a single goal of unknown type
    /// refuses the whole challenge.
    /// </summary>
    private static bool IsChallengeValid(ChallengeResponse response) =>
        response.Type.IsValid
        && response.Status.IsValid
        && response.Progress?.TrueForAll(static goal => goal.Type.IsValid) != false;

    private void DeleteStaleChallenges(HashSet<int> told, Func<ChallengeModel, bool> isMeant, bool includeFuture)
    {
        // ToList ends the walk over ChallengeMap before the loop removes from it.
        var stale = ChallengeMap
            .Values.Where(challenge =>
                !told.Contains(challenge.Id) && (includeFuture || !challenge.IsUpcoming) && isMeant(challenge)
            )
            .Select(static challenge => challenge.Id)
            .ToList();
        foreach (var id in stale)
        {
            ChallengeMap.Remove(id);
            _nextChanges.Remove(id);
        }
    }
}
