using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Identity;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.App;

public sealed class UserService(
    IQSRService service,
    ServicesSettings servicesSettings,
    ServiceEnvironment identityEnvironment,
    WebClientBase webClient
) : HqxClient(service), IUserService
{
    private static readonly TimeSpan RetrieveTokenTimeout = TimeSpan.FromSeconds(10);

    public Task<ServiceClientResult<List<UserResponse>>> FetchUsersMatchingVrids(
        IReadOnlyList<Pid> vrids,
        bool shouldFetchBlockedUsers
    )
    {
        var ids = string.Join(',', vrids);
        return Get<List<UserResponse>>(
            "users/matching_brisko_account_ids",
            [
                ("any_game_type", 0),
                ("fields", UserFields.ForIds),
                ("include_blocked_users", shouldFetchBlockedUsers),
                ("brisko_account_ids", ids),
            ],
            hash: ids
        );
    }

    public Task<ServiceClientResult<List<UserResponse>>> FetchUsersMatchingHqxIds(IReadOnlyList<HqxId> hqxIds)
    {
        var ids = string.Join(',', hqxIds);
        return Get<List<UserResponse>>(
            "users/matching_hqxids",
            [("any_game_type", 0), ("fields", UserFields.ForIds), ("hqx_ids", ids)],
            hash: ids
        );
    }

    public Task<ServiceClientResult<List<UserResponse>>> FetchUsersMatchingFbIds(IReadOnlyList<string> fbIds)
    {
        var ids = string.Join(',', fbIds);
        return Get<List<UserResponse>>(
            "users/matching_fbids",
            [("any_game_type", 0), ("fields", UserFields.ForSocialNetwork), ("fb_ids", ids), ("include_unlinked", 1)],
            hash: ids
        );
    }

    public Task<ServiceClientResult<Dictionary<HqxId, UserRivalryResponse>>> FetchUserRivalriesWithHqxIds(
        IReadOnlyList<HqxId> hqxIds
    )
    {
        var ids = string.Join(',', hqxIds);
        return Get<Dictionary<HqxId, UserRivalryResponse>>("users/user_rivalries", [("user_ids", ids)], hash: ids);
    }

    public Task<ServiceClientResult<Dictionary<HqxId, long>>> FetchUsersPresence(IReadOnlyList<HqxId> hqxIds)
    {
        var ids = string.Join(',', hqxIds);
        return Post<Dictionary<HqxId, long>>(
            "users/presence",
            query: [("ids", ids), ("snid", ServiceConstants.PlaymootSnid)],
            hash: ids,
            with: Quietly
        );
    }

    public Task<ServiceClientResult<DiscoverResponse>> FetchDiscoverCandidates(DiscoverRequest discoverRequest) =>
        Post<DiscoverResponse>("users/discover_candidates", discoverRequest, with: Quietly);

    public Task<ServiceClientResult<UserResponse>> FetchUserByUsername(string username) =>
        Get<UserResponse>("users", [("name", username)], hash: username, id: "get_users_by_username");

    public Task<ServiceClientResult<EmptyResponse>> UpdateUser(UserUpdateFields fields, HqxId hqxId) =>
        Put<EmptyResponse>($"users/{hqxId}", new { user = fields }, id: "put_users", with: Quietly);

    public Task<ServiceClientResult<EmptyResponse>> UpdateAppsflyerData(AppsflyerDataResponse data) =>
        Post<EmptyResponse>("users/update_appsflyer_data", new { appsflyer_data = data }, with: Quietly);

    public Task<ServiceClientResult<TosResponse>> AcceptEula() =>
        Post<TosResponse>("users/accept_eula", new { product = Settings.BundleName });

    public Task<ServiceClientResult<UserTokenResponse>> RetrieveToken(string coerceGameId, string accessNetworkToken) =>
        RetrieveToken(coerceGameId, accessNetworkToken, "x-access-network-token");

    public Task<ServiceClientResult<UserTokenResponse>> RetrieveTokenWithCookie(string coerceGameId, string cookie) =>
        RetrieveToken(coerceGameId, cookie, "Cookie");

    public async Task<UserTokenResponse?> RetrieveTokenWithEncodedAuth(string? coerceGameId, string encodedAuth)
    {
        if (encodedAuth == "")
            return null;
        var url = $"{servicesSettings.BriskoServiceUrl}{Settings.HqxServer}/users/token";
        if (!string.IsNullOrEmpty(coerceGameId))
            url += $"?coerce_game_id={Uri.EscapeDataString(coerceGameId)}";
        using var request = webClient.CreateRequest(WebMethod.Get, url);
        if (request is null)
            return null;
        request.TimeoutTimeSpan = RetrieveTokenTimeout;
        request.Headers["accept"] = ServiceClientUtils.JSONApplicationHeaderValue;
        request.Headers["user-agent"] = Settings.UserAgent;
        request.Headers["authorization"] = encodedAuth;
        var result = await request.Send();
        return result is { IsSuccessful: true, Response.Text: { } text }
            ? JsonConvert.DeserializeObject<UserTokenResponse>(text, LexaJsonSerializer.ServerResponseSettings)
            : null;
    }

    public Task UnregisterForPushNotifications() =>
        Put<EmptyResponse>("purchases/unregister", with: static request =>
            (request.InjectDeviceTokenParams, request.IsQuiet) = (true, true)
        );

    public Task<ServiceClientResult<IrvoGameAccountExistsResponse>> GetAccountExistsForEmail(string email) =>
        Put<IrvoGameAccountExistsResponse>(
            $"v2/app/{servicesSettings.BriskoAppId}/account/game_account/exists",
            new
            {
                login = new { type = "EMAIL_UNVERIFIED", id = email },
                network_app_id = servicesSettings.BriskoNetworkAppId,
            },
            id: "put_account_game_account_exists",
            with: AskIdentityService
        );

    public Task<ServiceClientResult<IrvoGetGameAccountsResponse>> GetGameAccounts(Pid gameAccountId) =>
        Get<IrvoGetGameAccountsResponse>(
            $"v2/app/{servicesSettings.BriskoAppId}/account/{gameAccountId}/game_accounts",
            hash: gameAccountId.ToString(),
            id: "get_account_game_accounts",
            with: AskIdentityService
        );

    /// <summary>The token belongs to the game, and is had for another proof of who the player is.</summary>
    private Task<ServiceClientResult<UserTokenResponse>> RetrieveToken(
        string coerceGameId,
        string proof,
        string header
    ) => Get<UserTokenResponse>("users/token", [("coerce_game_id", coerceGameId)], hash: proof, with: request =>
        {
            request.UsePublicAuthentication = true;
            request.AdditionalHeaders[header] = proof;
        });

    private void AskIdentityService(QSRRequest request)
    {
        Quietly(request);
        request.Service = IdentityService.IdentityServiceEndpointPaths[identityEnvironment];
        request.Microservice = "irvo";
    }

    public Task<ServiceClientResult<DailyLoginBonusV1ClaimResponse>> ClaimDailyLoginBonusV1(
        string calendarId,
        int day
    ) => Put<DailyLoginBonusV1ClaimResponse>("users/grant_calendar_bonus", new { calendar_id = calendarId, day });
}
