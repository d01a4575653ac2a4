using System.Text;
using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// Finds clubs by what players type, and suggests some. Who isn't invited never sees a secret one, and nobody one in which he
/// would meet somebody from whom a block keeps him apart.
/// </summary>
internal static class ClubSearch
{
    private const string All = "*";
    private const string Fuzzy = "~1";

    public static IEnumerable<Club> Find(Call call)
    {
        var text = (call.Question.Query("search") ?? All).Replace("\\", "");
        var allowsMistake = text.EndsWith(Fuzzy, StringComparison.Ordinal);
        var name = (allowsMistake ? text[..^Fuzzy.Length] : text).Trim();
        var fields = Filters<string>(call, "customFields");
        var door = fields.GetValueOrDefault("guild.inviteStatus").StringEnumOrDefault<GuildInviteStatus>();
        var country = fields.GetValueOrDefault("guild.extendedAttributes.countryCode");
        var range = Filters<int[]>(call, "customRanges").GetValueOrDefault("guild.memberCount");
        return Clubs
            .All(call)
            .Where(club => club.Door != GuildInviteStatus.Secret)
            .Where(club => door is GuildInviteStatus.Invalid || club.Door == door)
            .Where(club => country is null || club.Country == country)
            .Where(club => range is not [var least, var most] || club.MemberCount >= least && club.MemberCount <= most)
            .Where(club => name is All or "" || IsNamed(club, name, allowsMistake))
            .Where(WithoutBlocks(call));
    }

    /// <summary>
    /// Those with room: first where people are with whom the player has played. Open ones before those that have to be
    /// asked, then those of people first, then those of the player's country.
    /// </summary>
    public static IEnumerable<Club> Recommend(Call call)
    {
        var country = call.Feature<Players>().Find(call, call.Player)?.Location?.CountryCode ?? CountryOfLanguage(call);
        var ofOpponents = Acquaintances
            .OpponentsOf(call, call.Player)
            .Where(player => !Partners.Has(player) && !Conversations.Ignores(call, call.Player, player))
            .Select(player => Clubs.FindOf(call, player)?.Id)
            .ToHashSet();
        return Clubs
            .All(call)
            .Where(club =>
                club is { Door: GuildInviteStatus.Open or GuildInviteStatus.Closed, MemberCount: > 0 }
                && !club.IsFull(call)
            )
            .Where(WithoutBlocks(call))
            .OrderBy(club => ofOpponents.Contains(club.Id) ? 0 : 1)
            .ThenBy(static club => club.Door)
            .ThenBy(static club => club.Row is null ? 0 : 1)
            .ThenBy(club =>
                club.Country == country ? 0
                : club.Country == Clubs.NoCountry ? 1
                : 2
            );
    }

    private static Func<Club, bool> WithoutBlocks(Call call)
    {
        var apart = Blocks.ApartFrom(call, call.Player);
        return club =>
            apart.Count == 0
            || Clubs.MembersOf(call, club.Id) is var members
                && (
                    members.Any(member => member.Player == call.Player)
                    || !members.Any(member => apart.Contains(member.Player))
                );
    }

    /// <summary>"DE" for "de_DE" and for "de".</summary>
    private static string? CountryOfLanguage(Call call) =>
        call.Question.Query("locale")?.Split('_', '-')[^1].ToUpperInvariant();

    private static Dictionary<string, T> Filters<T>(Call call, string name) =>
        Question.Read<Dictionary<string, T>>(Encoding.UTF8.GetBytes(call.Question.Query(name) ?? "{}"));

    private static bool IsNamed(Club club, string name, bool allowsMistake) =>
        VisibleText.Holds(club.Name, name)
        || allowsMistake && club.Name.Split(' ').Append(club.Name).Any(word => DiffersByOne(word, name));

    /// <summary>One letter is another, is missing, or is too much.</summary>
    private static bool DiffersByOne(string one, string other)
    {
        var (longer, shorter) = one.Length >= other.Length ? (one, other) : (other, one);
        if (longer.Length - shorter.Length > 1)
            return false;
        var same = 0;
        while (same < shorter.Length && AreSame(longer[same], shorter[same]))
            same++;
        var rest = longer[Math.Min(same + 1, longer.Length)..];
        var otherRest = shorter[Math.Min(longer.Length == shorter.Length ? same + 1 : same, shorter.Length)..];
        return VisibleText.AreAlike(rest, otherRest);
    }

    private static bool AreSame(char one, char other) => VisibleText.AreAlike($"{one}", $"{other}");
}
