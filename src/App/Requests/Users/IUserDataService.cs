/*
 * Reads and writes the player's user data; each call answers with a UserDataResponse.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IUserDataService
{
    /// <summary>Also tells where push notifications reach this device.</summary>
    Task<ServiceClientResult<UserDataResponse>> UpdateUserDataWithToken(UserUpdateFields fields);

    /// <summary>
    /// The value is text whatever the field, so callers format numbers and flags themselves.
    /// </summary>
    Task<ServiceClientResult<UserDataResponse>> SetUserData(UserDataField key, string value);

    Task<ServiceClientResult<UserDataResponse>> Fetch(
        UserDataFieldSet fieldSet,
        string? fetchType = null,
        bool force = false
    );
}
