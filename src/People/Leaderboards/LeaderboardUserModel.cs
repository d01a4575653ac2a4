using Brisko.Core.Util;

namespace Lexaloo.People;

/// <summary>A place on a leaderboard.</summary>
/// <param name="Vrid">Whose account it is; empty while nobody has the place.</param>
/// <param name="Rank">0 for the first place.</param>
public sealed record LeaderboardUserModel(Pid Vrid, long Rank, long Score)
{
    public bool IsPlaceholder => Vrid == default;
}
