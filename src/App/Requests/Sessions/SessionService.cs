/*
 * Posts the access token and the guest flags to sessions/create, together with the bundle's name,
 * its version and a hash of both.
 */
using System.Security.Cryptography;
using System.Text;
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class SessionService(IQSRService service) : HqxClient(service), ISessionService
{
    /// <summary>
    /// The hash covers name, comma, space and version, so a.b and 1.2 are hashed as "a.b, 1.2", and
    /// changing that layout changes the hash. Bytes that aren't valid UTF-8 turn into replacement
    /// characters.
    /// </summary>
    public Task<ServiceClientResult<UserResponse>> Create(string accessToken, bool isGuest, bool updateEmail) =>
        Post<UserResponse>(
            "sessions/create",
            new SessionRequest
            {
                LoginRequest = new() { AccessToken = accessToken },
                GuestUser = isGuest,
                GuestEmailAttached = updateEmail,
            },
            [
                ("bundle_name", Settings.BundleName),
                ("client_version", Settings.BundleVersion),
                ("securityHash", SecurityHash()),
            ],
            with: Quietly
        );

    /// <summary>The bytes of the hash read as text, which the back end does too.</summary>
    private string SecurityHash() =>
        Encoding.UTF8.GetString(
            SHA1.HashData(Encoding.UTF8.GetBytes($"{Settings.BundleName}, {Settings.BundleVersion}"))
        );
}
