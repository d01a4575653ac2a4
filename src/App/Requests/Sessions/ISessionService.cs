using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface ISessionService
{
    /// <summary>Makes the account that is logged in a user of the game's back end.</summary>
    /// <param name="updateEmail">Whether a guest has just got an e-mail address.</param>
    Task<ServiceClientResult<UserResponse>> Create(string accessToken, bool isGuest, bool updateEmail);
}
