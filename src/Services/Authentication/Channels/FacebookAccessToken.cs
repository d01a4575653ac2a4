namespace Brisko.Authentication;

public sealed record FacebookAccessToken(
    string TokenString,
    DateTime ExpirationTime,
    IEnumerable<string> Permissions,
    string UserId,
    DateTime? LastRefresh = null
);
