/*
 * Keeps between sessions how many cards were seen on the last day with one, and each game type's
 * place in its list of cooldowns.
 */
using Lexaloo.Simulation;

namespace Lexaloo.Store;

public sealed class AdsThrottlingModel
{
    public int AdsViewedToday { get; set; }

    public DateTime LastAdViewedDate { get; set; }

    public Dictionary<GameType, Cycle> GameModesStatusMap { get; set; } = [];

    /// <summary>How far the player is between two cards.</summary>
    public sealed class Cycle
    {
        public int TotalMoves { get; set; }

        public int CurrentCooldownIndex { get; set; }
    }
}
