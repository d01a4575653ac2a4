/*
 * Carries a coin count under the name coin_balance, given by hand as the class has no naming
 * strategy.
 */
using Newtonsoft.Json;

namespace Lexaloo.Wire;

public sealed class CoinBalance
{
    [JsonProperty("coin_balance")]
    public int Coins { get; set; }
}
