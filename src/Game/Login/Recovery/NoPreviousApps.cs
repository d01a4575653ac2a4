/*
 * Answers each question about earlier apps with a completed task that holds null, so LoginRecovery
 * finds no proof and counts no attempt.
 */
using Newtonsoft.Json.Linq;

namespace Lexaloo.Game;

/// <summary>Where the game never had another app.</summary>
public sealed class NoPreviousApps : IPreviousApps
{
    public Task<JObject?> ReadStoreEntry(string key) => Task.FromResult<JObject?>(null);

    public Task<string?> ReadEncodedAuthentication() => Task.FromResult<string?>(null);

    public Task<string?> ReadSsoToken() => Task.FromResult<string?>(null);

    public Task<string?> ReadCookie() => Task.FromResult<string?>(null);
}
