using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>Whoever has won more is the same member in another place.</summary>
/// <param name="Trophies">Of this week. None where nobody knows.</param>
/// <param name="Index">0 for the first in the list.</param>
public sealed record GuildsMemberCellModel(
    GuildModel GuildModel,
    UserModel UserModel,
    long? Trophies = null,
    int Index = 0
)
{
    public bool Equals(GuildsMemberCellModel? other) => other?.UserModel == UserModel;

    public override int GetHashCode() => UserModel.GetHashCode();

    /// <summary>Who has won most comes first, and people before programs that have won as much.</summary>
    public static IReadOnlyList<GuildsMemberCellModel> AllOf(
        GuildModel guild,
        IEnumerable<UserModel> members,
        LeaderboardModel? board
    ) =>
        [
            .. members
                .Select(member => new GuildsMemberCellModel(
                    guild,
                    member,
                    board is null ? null : board.Find(member.BriskoAccountId)?.Score ?? 0
                ))
                .OrderByDescending(static member => member.Trophies ?? 0)
                .ThenBy(static member => member.UserModel.IsBot)
                .Select(static (member, index) => member with { Index = index }),
        ];
}
