namespace Brisko.Ads.Engine;

/// <summary>Through which network the player has logged in, as whom, and the proof of it.</summary>
public readonly record struct UserAuthInfo(string SnId, string SnVrid, string SnAuthToken);
