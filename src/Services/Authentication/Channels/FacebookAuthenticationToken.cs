namespace Brisko.Authentication;

/// <summary>Of a login that hands over less.</summary>
public sealed record FacebookAuthenticationToken(string TokenString, string Nonce);
