using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <param name="Trophies">Of this week. None where nobody knows.</param>
public sealed record GuildsMemberCellModel(GuildModel GuildModel, UserModel UserModel, long? Trophies = null)
{
    /// <summary>Who has won most comes first.</summary>
    public static IReadOnlyList<GuildsMemberCellModel> AllOf(GuildModel guild, LeaderboardModel? board) =>
        [
            .. ModelRoot
                .Instance!.GuildsUIManager.GetGuildMembersSortedByAchievement(guild)
                .Select(member => new GuildsMemberCellModel(
                    guild,
                    member,
                    board is null ? null : board.Find(member.BriskoAccountId)?.Score ?? 0
                ))
                .OrderByDescending(static member => member.Trophies ?? 0),
        ];
}
