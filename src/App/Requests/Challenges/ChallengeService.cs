/*
 * Asks the back end for challenges and opts the player in or out of a type. All five reads go
 * through Fetch to the same address, users/challenges, and differ in their query, their hash and
 * the suffix of their request name. Types travel as enum string values joined by commas, which
 * ToText writes; ToTextOrNone gives null instead where a list may be empty. Opting in and out are
 * PUTs with the type in the body.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class ChallengeService(IQSRService service) : HqxClient(service), IChallengeService
{
    /// <summary>
    /// Sent only by FetchPersonalChallenges, together with the types it looks ahead for.
    /// </summary>
    private const string FutureDays = "7";

    /// <summary>All that aren't the player's own. Those that the back end leaves out of them are over.</summary>
    public static readonly IReadOnlyList<ChallengeType> AllClassicChallengeTypes =
    [
        ChallengeType.Weekly,
        ChallengeType.SoloSeries,
        ChallengeType.DailyChallenge,
        ChallengeType.DailyGoal,
        ChallengeType.FlashEvent,
        ChallengeType.CasualGameEvent,
        ChallengeType.QuickPlayEvent,
        ChallengeType.SoloSeriesSequence,
        ChallengeType.MultipleEventChallenge,
        ChallengeType.VadevIdeveChallenge,
        ChallengeType.DedidAdozavChallenge,
        ChallengeType.DoziRodoChallenge,
        ChallengeType.LegendaryLadderChallenge,
    ];

    /// <summary>One challenge begins as another ends, and nobody asks anew then.</summary>
    private static readonly ChallengeType[] FutureClassicChallengeTypes =
    [
        ChallengeType.CasualGameEvent,
        ChallengeType.SoloSeries,
        ChallengeType.SoloSeriesSequence,
        ChallengeType.VadevIdeveChallenge,
        ChallengeType.DedidAdozavChallenge,
        ChallengeType.DoziRodoChallenge,
    ];

    /// <summary>
    /// The personal counterpart of the list above, used only when FetchPersonalChallenges is to
    /// include future ones. None of these is in AllClassicChallengeTypes.
    /// </summary>
    private static readonly ChallengeType[] FuturePersonalChallengeTypes =
    [
        ChallengeType.PersonalWeeklyChallenge,
        ChallengeType.PersonalExtendedWeeklyChallenge,
        ChallengeType.PersonalSoloChallenge,
        ChallengeType.PersonalDailyGoal,
        ChallengeType.PersonalPremiumDailyGoal,
        ChallengeType.PersonalWeekendChallenge,
        ChallengeType.PersonalSeasonalChallenge,
        ChallengeType.SeasonPassDooberEvent,
    ];

    /// <summary>
    /// The body holds the type's string value, the same form that ToText writes into queries, and
    /// not its number.
    /// </summary>
    public Task<ServiceClientResult<ChallengesResponse>> OptIn(ChallengeType challengeType) =>
        Put<ChallengesResponse>(
            "challenges/opt_in",
            new { challenge_type = challengeType.GetEnumStringValue() },
            with: Quietly
        );

    public Task<ServiceClientResult<ChallengesResponse>> OptOut(ChallengeType challengeType) =>
        Put<ChallengesResponse>(
            "challenges/opt_out",
            new { challenge_type = challengeType.GetEnumStringValue() },
            with: Quietly
        );

    /// <summary>
    /// Both lists are fixed, so each call sends the same query and needs no hash to tell it from
    /// another.
    /// </summary>
    public Task<ServiceClientResult<ChallengesResponse>> FetchClassicChallenges(string fetchType, bool force) =>
        Fetch(
            "classic",
            null,
            [
                ("challenge_types", ToText(AllClassicChallengeTypes)),
                ("future_challenge_types", ToText(FutureClassicChallengeTypes)),
            ],
            fetchType,
            force
        );

    /// <summary>
    /// Current types aren't listed, as only_personal_challenges makes the choice. The two future
    /// parameters are filled or null together, so a number of days never goes out without its
    /// types. Recently expired challenges are asked for in either case, but only of
    /// SeasonPassDooberEvent.
    /// </summary>
    public Task<ServiceClientResult<ChallengesResponse>> FetchPersonalChallenges(
        bool includeFutureChallenges,
        string fetchType,
        bool force
    ) =>
        Fetch(
            "personal",
            null,
            [
                ("only_personal_challenges", "true"),
                ("recently_expired_challenge_types", ToText([ChallengeType.SeasonPassDooberEvent])),
                ("future_challenge_types", includeFutureChallenges ? ToText(FuturePersonalChallengeTypes) : null),
                ("future_challenge_days_ahead", includeFutureChallenges ? FutureDays : null),
            ],
            fetchType,
            force
        );

    /// <summary>
    /// The id serves as the hash too, so requests for different challenges have different hashes.
    /// </summary>
    public Task<ServiceClientResult<ChallengesResponse>> FetchChallengeById(
        long challengeId,
        string fetchType,
        bool force
    ) => Fetch("by_id", $"{challengeId}", [("challenge_ids", challengeId)], fetchType, force);

    /// <summary>
    /// Looks ahead only for types that are both asked for and in FutureClassicChallengeTypes.
    /// Weekly with SoloSeries gives SoloSeries as the future type; Weekly alone gives null.
    /// </summary>
    public Task<ServiceClientResult<ChallengesResponse>> FetchChallengesByType(
        IReadOnlyList<ChallengeType> challengeTypes,
        string fetchType,
        bool force
    ) =>
        Fetch(
            "by_type",
            ToText(challengeTypes),
            [
                ("challenge_types", ToText(challengeTypes)),
                ("future_challenge_types", ToTextOrNone(FutureClassicChallengeTypes.Intersect(challengeTypes))),
            ],
            fetchType,
            force
        );

    /// <summary>
    /// Names its types only as future ones, and leaves out challenge_types, which the reads of
    /// running challenges use. The limit is passed on as given, without a check of its range.
    /// </summary>
    public Task<ServiceClientResult<ChallengesResponse>> FetchFutureChallenges(
        IReadOnlyList<ChallengeType> challengeTypes,
        int limit,
        IReadOnlyList<ChallengeType> includeChallengeConfigTypes,
        string fetchType,
        bool force
    ) =>
        Fetch(
            "future",
            ToText(challengeTypes),
            [
                ("challenge_ids", ""),
                ("future_challenge_limit", limit),
                ("future_challenge_types", ToTextOrNone(challengeTypes)),
                ("include_challenge_config", ToTextOrNone(includeChallengeConfigTypes)),
            ],
            fetchType,
            force
        );

    /// <summary>
    /// The cut becomes the end of the request's name: "by_id" gives get_users_challenges_by_id. The
    /// fetch type and force go onto the request object, not into the query.
    /// </summary>
    private Task<ServiceClientResult<ChallengesResponse>> Fetch(
        string cut,
        string? hash,
        (string Key, object? Value)[] query,
        string fetchType,
        bool force
    ) =>
        Get<ChallengesResponse>("users/challenges", query, hash, $"get_users_challenges_{cut}", request =>
            (request.FetchType, request.Force) = (fetchType, force)
        );

    /// <summary>
    /// Keeps the order and any duplicates of the list, so the same types in another order give
    /// another text, and another hash where the text is used as one.
    /// </summary>
    private static string ToText(IEnumerable<ChallengeType> types) =>
        string.Join(',', types.Select(type => type.GetEnumStringValue()));

    /// <summary>
    /// An empty list joins to a text of length 0, which fails the pattern and becomes null.
    /// </summary>
    private static string? ToTextOrNone(IEnumerable<ChallengeType> types) =>
        ToText(types) is { Length: > 0 } text ? text : null;
}
