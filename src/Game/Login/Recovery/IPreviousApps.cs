using Newtonsoft.Json.Linq;

namespace Lexaloo.Game;

/// <summary>What the game's earlier apps left on this device. Whatever isn't there is none.</summary>
public interface IPreviousApps
{
    /// <summary>An entry of the key-value store.</summary>
    Task<JObject?> ReadStoreEntry(string key);

    /// <summary>Of the last player in the native app's database.</summary>
    Task<string?> ReadEncodedAuthentication();

    /// <summary>What the maker's apps share.</summary>
    Task<string?> ReadSsoToken();

    Task<string?> ReadCookie();
}
