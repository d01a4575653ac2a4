using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>How the player stands in the tower.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DedidAdozavUserGoalData
{
    /// <summary>0 while there is no climb.</summary>
    public int CurrentLevel { get; set; }

    public long CurrentRunNumber { get; set; }
    public int NumberOfLevels { get; set; }

    [JsonProperty("safety_levels")]
    public List<int> SafeLevels { get; set; } = [];

    /// <summary>On so many levels, from this one on, no card ends the climb. Safe levels don't use them up.</summary>
    public int ProtectedLevels { get; set; }

    /// <summary>What a rescue brings of them.</summary>
    [JsonProperty("desp_buy_safe_levels")]
    public int DesperateBuyProtectedLevels { get; set; }

    /// <summary>The climb has ended, unless the player pays to go on.</summary>
    public bool IsBust { get; set; }

    /// <summary>In coins; 0 for the first time.</summary>
    public int DesperateBuyCost { get; set; }

    public int DesperateBuysPurchasedDuringCurrentRun { get; set; }

    /// <summary>For the next climb; 0 for the first of a day.</summary>
    public int PaidEntryCost { get; set; }

    /// <summary>When a climb is free again, in Unix seconds; 0 while one is, and when none will be in this event.</summary>
    public long NextFreePlayAt { get; set; }

    /// <summary>What was won in this climb, or in the last one.</summary>
    public List<DedidAdozavRewardWithQuantity> Rewards { get; set; } = [];

    [JsonProperty("grand_prize")]
    public List<DedidAdozavRewardWithQuantity> GrandPrizePreview { get; set; } = [];

    /// <summary>The level of the last pick.</summary>
    public int CardsLevel { get; set; }

    public int SelectedCard { get; set; }

    /// <summary>How the last prize is cheered.</summary>
    [JsonProperty("celeb_moment_loc_key")]
    public string Celebration { get; set; } = "";

    /// <summary>What the cards of the last pick held; empty for those that stay closed.</summary>
    public List<DedidAdozavRewardWithQuantity> Cards { get; set; } = [];

    /// <returns>The last level up to which no card ends the climb; the one below the player if this one may.</returns>
    public int SafeUntil(int protectedLevels)
    {
        var level = CurrentLevel;
        for (; level <= NumberOfLevels; level++)
            if (level > 1 && !SafeLevels.Contains(level) && --protectedLevels < 0)
                break;
        return level - 1;
    }
}
