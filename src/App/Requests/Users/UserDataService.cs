using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>What the game's back end knows of the player that others don't see.</summary>
public sealed class UserDataService(IQSRService service) : HqxClient(service), IUserDataService
{
    public Task<ServiceClientResult<UserDataResponse>> UpdateUserDataWithToken(UserUpdateFields fields) =>
        Put<UserDataResponse>(
            "update",
            fields,
            [("game_type", Settings.GameType), ("include_item_data", "true"), ("force_update", "true")],
            with: static request => (request.InjectDeviceTokenParams, request.IsQuiet) = (true, true)
        );

    public Task<ServiceClientResult<UserDataResponse>> SetUserData(UserDataField key, string value) =>
        Put<UserDataResponse>(
            "update",
            new Dictionary<string, string> { [key.GetEnumStringValue()] = value },
            [("game_type", Settings.GameType), ("include_item_data", "true")],
            with: Quietly
        );

    public Task<ServiceClientResult<UserDataResponse>> Fetch(
        UserDataFieldSet fieldSet,
        string? fetchType = null,
        bool force = false
    ) =>
        Get<UserDataResponse>(
            "user_data",
            [
                ("badges", fieldSet == UserDataFieldSet.All ? "true" : "false"),
                ("game_type", Settings.GameType),
                ("include_item_data", "true"),
                ("fields", UserDataRequestFields.Of(fieldSet)),
            ],
            hash: fieldSet == UserDataFieldSet.All ? null : fieldSet.GetEnumStringValue(),
            with: request => (request.FetchType, request.Force) = (fetchType, force)
        );
}
