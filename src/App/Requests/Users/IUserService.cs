/*
 * Finds players by ids or name, tells of their rivalries and presence, updates the user and gets
 * tokens. Most calls give a ServiceClientResult, whose success must be checked before its value is
 * used. RetrieveTokenWithEncodedAuth gives null instead, and UnregisterForPushNotifications tells
 * no outcome.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IUserService
{
    /// <summary>
    /// The answer is a plain list without keys, so match users by their own ids.
    /// </summary>
    Task<ServiceClientResult<List<UserResponse>>> FetchUsersMatchingVrids(
        IReadOnlyList<Pid> vrids,
        bool shouldFetchBlockedUsers
    );

    Task<ServiceClientResult<List<UserResponse>>> FetchUsersMatchingHqxIds(IReadOnlyList<HqxId> hqxIds);

    Task<ServiceClientResult<List<UserResponse>>> FetchUsersMatchingFbIds(IReadOnlyList<string> fbIds);

    /// <summary>
    /// Keyed by player, so an id given twice has one entry at most.
    /// </summary>
    Task<ServiceClientResult<Dictionary<HqxId, UserRivalryResponse>>> FetchUserRivalriesWithHqxIds(
        IReadOnlyList<HqxId> hqxIds
    );

    /// <returns>When each player was last there.</returns>
    Task<ServiceClientResult<Dictionary<HqxId, long>>> FetchUsersPresence(IReadOnlyList<HqxId> hqxIds);

    Task<ServiceClientResult<DiscoverResponse>> FetchDiscoverCandidates(DiscoverRequest discoverRequest);

    Task<ServiceClientResult<UserResponse>> FetchUserByUsername(string username);

    /// <summary>
    /// The answer carries no user, so callers can't take the new values from it.
    /// </summary>
    Task<ServiceClientResult<EmptyResponse>> UpdateUser(UserUpdateFields fields, HqxId hqxId);

    Task<ServiceClientResult<EmptyResponse>> UpdateAppsflyerData(AppsflyerDataResponse data);

    Task<ServiceClientResult<TosResponse>> AcceptEula();

    /// <summary>
    /// Both arguments are strings, so their order matters: the game comes first, as in the other
    /// ways to get a token.
    /// </summary>
    Task<ServiceClientResult<UserTokenResponse>> RetrieveToken(string coerceGameId, string accessNetworkToken);

    Task<ServiceClientResult<UserTokenResponse>> RetrieveTokenWithCookie(string coerceGameId, string cookie);

    /// <returns>None for a failure.</returns>
    Task<UserTokenResponse?> RetrieveTokenWithEncodedAuth(string? coerceGameId, string encodedAuth);

    Task UnregisterForPushNotifications();

    /// <summary>
    /// Success means only that the question was answered; whether the account exists is in the
    /// response.
    /// </summary>
    Task<ServiceClientResult<IrvoGameAccountExistsResponse>> GetAccountExistsForEmail(string email);

    /// <returns>The player's accounts by game.</returns>
    Task<ServiceClientResult<IrvoGetGameAccountsResponse>> GetGameAccounts(Pid gameAccountId);

    /// <summary>Takes a day of the month's calendar.</summary>
    Task<ServiceClientResult<DailyLoginBonusV1ClaimResponse>> ClaimDailyLoginBonusV1(string calendarId, int day);
}
