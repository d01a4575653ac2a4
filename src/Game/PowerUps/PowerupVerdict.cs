/*
 * Sorts the outcomes of using a helper into verdicts; NotNow, NotEnoughCoins and Kept count as
 * Taken, just as Used does.
 */
using Brisko.Plenk.Services.Common;

namespace Lexaloo.Game;

public static class PowerupVerdict
{
    extension(PowerupUse use)
    {
        /// <summary>Of its purchase. All else shows by itself.</summary>
        public Verdict Verdict =>
            use switch
            {
                PowerupUse.Failed => Verdict.Refused,
                PowerupUse.OnItsWay => Verdict.Open,
                _ => Verdict.Taken,
            };
    }
}
