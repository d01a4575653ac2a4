/*
 * Finds the player's team by looking through the members, and from its id the score; the other
 * methods build on that. Scores also tell the age of data: after 120 to 90, an answer with 120 to
 * 80 is stale, though only one side is lower.
 */
namespace Lexaloo.Events;

/// <summary>Reads a match from a player's side. Teams and points that aren't known count as 0.</summary>
public static class PartyUtils
{
    public static bool IsDuel(this PartyResponse party) => party.MaxPerTeam == 1;

    public static long GetPlayersTeamId(this PartyResponse party, HqxId player) =>
        party.Participants?.Find(team => Has(team, player))?.Id ?? 0;

    /// <summary>
    /// The first team without the player. If he is in none, that is simply the first team.
    /// </summary>
    public static long GetOpposingTeamId(this PartyResponse party, HqxId player) =>
        party.Participants?.Find(team => !Has(team, player))?.Id ?? 0;

    public static long GetPlayersTeamScore(this PartyResponse party, HqxId player) =>
        party.TeamScores?.GetValueOrDefault(party.GetPlayersTeamId(player)) ?? 0;

    public static long GetOpposingTeamScore(this PartyResponse party, HqxId player) =>
        party.TeamScores?.GetValueOrDefault(party.GetOpposingTeamId(player)) ?? 0;

    /// <summary>Points only grow, so whoever tells of fewer has looked earlier.</summary>
    public static bool IsPartyDataStale(PartyResponse? old, PartyResponse told, HqxId player) =>
        told.GetPlayersTeamScore(player) < (old?.GetPlayersTeamScore(player) ?? 0)
        || told.GetOpposingTeamScore(player) < (old?.GetOpposingTeamScore(player) ?? 0);

    /// <summary>
    /// The leading team decides. With a goal of 300 and a buffer of 50, 250 points are enough and
    /// 249 aren't; without a win condition it is false.
    /// </summary>
    public static bool IsGameAlmostComplete(this PartyResponse party, long pointsRemainingBuffer, HqxId player) =>
        party.WinCondition is { Value: var goal }
        && Math.Max(party.GetPlayersTeamScore(player), party.GetOpposingTeamScore(player))
            >= goal - pointsRemainingBuffer;

    public static PartyCreateType GetCreateTypeForPartyType(PartyGameboardCreateType type) =>
        type == PartyGameboardCreateType.QuickPlayDuel
            ? PartyCreateType.QuickPlayEvent
            : PartyCreateType.NonQuickPlayEvent;

    /// <summary>
    /// A team without a member list has nobody.
    /// </summary>
    private static bool Has(PartyTeamResponse team, HqxId player) =>
        team.Members?.Exists(member => member.Id == player) == true;
}
