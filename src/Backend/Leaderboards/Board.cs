using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// A leaderboard, or a family of them whose names are made alike. Its owner adds it to <see cref="Routes.Boards"/>.
/// </summary>
internal abstract class Board
{
    /// <summary>As clients name it when they ask for its prizes; none without prizes.</summary>
    public virtual LeaderboardType? PrizeType => null;

    /// <summary>Whether clients mean this one.</summary>
    public abstract bool Is(string name);

    /// <param name="id">
    /// Whoever stands on the board: a player, or what else the board compares. None for the board from its top.
    /// </param>
    /// <param name="periodsBack">0 for what runs now.</param>
    /// <returns>Null without a score.</returns>
    public abstract BoardPage? Find(Call call, string name, long? id, int periodsBack);

    /// <summary>What the player who asks has won in finished periods, the last one first, whether he has it or not.</summary>
    public virtual IEnumerable<BoardPrize> FindPrizes(Call call) => [];
}
