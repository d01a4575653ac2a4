namespace Brisko.Plenk.Services.Hublet;

/// <summary>How chance spreads the reconnections of many clients.</summary>
public enum JitterStrategy
{
    /// <summary>Anything up to the delay.</summary>
    Full = 0,

    /// <summary>At least half of the delay.</summary>
    Equal = 1,

    /// <summary>Up to three times the previous delay, whatever the strategy.</summary>
    Decorrelated = 2,
}
