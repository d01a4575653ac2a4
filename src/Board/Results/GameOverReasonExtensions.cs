using Lexaloo.Simulation;

namespace Lexaloo.Board;

internal static class GameOverReasonExtensions
{
    /// <summary>Neither the points nor the last word say it. The games list has a text for it.</summary>
    public static bool NeedsSaying(this GameOverReason reason) =>
        reason
            is GameOverReason.YouResigned
                or GameOverReason.TheyResigned
                or GameOverReason.YouTimedOut
                or GameOverReason.TheyTimedOut
                or GameOverReason.YouDeclined
                or GameOverReason.TheyDeclined;
}
