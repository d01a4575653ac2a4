using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A leaderboard. Its owner adds it to <see cref="Routes.Boards"/>, and clients ask for it by its name.</summary>
internal abstract class Board
{
    public abstract string Name { get; }

    /// <summary>As clients name it when they ask for its prizes; none without prizes.</summary>
    public virtual LeaderboardType? PrizeType => null;

    /// <param name="id">Whoever stands on the board: a player, or what else the board compares.</param>
    /// <param name="periodsBack">0 for what runs now.</param>
    /// <returns>Null without a score.</returns>
    public abstract BoardPage? Find(Call call, long id, int periodsBack);

    /// <param name="rank">0 for the first.</param>
    /// <returns>The package that the place wins, if it wins one.</returns>
    public virtual string? FindPrize(Call call, int rank) => null;
}
