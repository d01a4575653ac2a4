/*
 * Finds clubs by name, by recommendation or by a batch of ids. Text searches and the fallback for
 * recommendations share the private Search, which turns the wanted fields into filters. Results
 * pass through Take, which updates the one model kept for each club id, so a club found here is
 * the same object as elsewhere in the manager. If the player's own club is among them, its
 * observers are told.
 */
using System.Text.RegularExpressions;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Guilds;
using Lexaloo.Common.Enumerations;

namespace Lexaloo.Clubs;

// How players find clubs.
public sealed partial class GuildsManager
{
    public const int SearchDefaultLimit = 25;
    private const string SearchWildcardSymbol = "*";
    private const string SearchFuzzySymbol = "~1";

    /// <summary>Has all from "+" to "=", also digits: the search service wants it so.</summary>
    [GeneratedRegex("[+-=&|!(){}\\[\\]^\"~*?]")]
    private static partial Regex SearchSymbols { get; }

    /// <summary>Also finds names with a wrong letter, when there is none without.</summary>
    public async Task<IReadOnlyList<GuildModel>> SearchGuildsAsync(
        string? searchString,
        GuildsCustomSearchFields searchFields,
        int offset = 0
    )
    {
        // Blank text searches for everything. Otherwise angle brackets are removed and each
        // special character gets a backslash, so that it is searched for literally: "Go 4*"
        // becomes "Go \4\*".
        var query = string.IsNullOrWhiteSpace(searchString)
            ? SearchWildcardSymbol
            : SearchSymbols.Replace(searchString.Trim().Replace("<", "").Replace(">", ""), @"\$0");
        // The fuzzy mark is added after the escaping, or it would be escaped itself. The second
        // request is sent only when the first finds nothing.
        var found = await Search(query, searchFields, SearchDefaultLimit, offset);
        return found.Count > 0
            ? found
            : await Search(query + SearchFuzzySymbol, searchFields, SearchDefaultLimit, offset);
    }

    /// <summary>Clubs that may suit the player.</summary>
    public async Task<IReadOnlyList<GuildModel>> FetchGuildRecommendationsAsync(int limit, int offset = 0)
    {
        // With no recommendations, open clubs in the player's country are searched for instead.
        // The upper bound is one below the default maximum, so that there is room for him; without
        // a known country that filter is dropped.
        var guilds = GuildsUtils.ValueOrThrow(await _directory.RecommendedGuilds(limit, offset));
        return guilds.Count > 0
            ? [.. guilds.Select(Take)]
            : await Search(
                SearchWildcardSymbol,
                new GuildsCustomSearchFields
                {
                    InviteStatus = GuildInviteStatus.Open,
                    MinMemberCount = 1,
                    MaxMemberCount = GuildsDefaultMaxMembers - 1,
                    Region = _users.CurrentUserProfile.Value?.Location?.CountryCode,
                },
                limit,
                offset
            );
    }

    /// <summary>Fetches several clubs at once, with their members.</summary>
    public async Task<IReadOnlyList<GuildModel>> FetchBatchGuildsAsync(IReadOnlyCollection<GuildId> guildIds)
    {
        // A failed answer throws, while an answer without a list counts as no clubs.
        var answer = GuildsUtils.ValueOrThrow(await _service.FetchGuildInfoBatch(guildIds));
        return [.. (answer.Data!.GuildList ?? []).Select(Take)];
    }

    private async Task<IReadOnlyList<GuildModel>> Search(
        string query,
        GuildsCustomSearchFields wanted,
        int limit,
        int offset
    )
    {
        var fields = new Dictionary<string, string>();
        if (!string.IsNullOrEmpty(wanted.Region))
            fields["guild.extendedAttributes.countryCode"] = wanted.Region;
        if (wanted.InviteStatus is { } status)
            fields["guild.inviteStatus"] = status.GetEnumStringValue();
        var ranges = new Dictionary<string, int[]>();
        // The range is sent only when both bounds are above zero; a single bound doesn't filter.
        if (wanted is { MinMemberCount: > 0, MaxMemberCount: > 0 })
            ranges["guild.memberCount"] = [wanted.MinMemberCount, wanted.MaxMemberCount];
        return
        [
            .. GuildsUtils.ValueOrThrow(await _directory.Search(query, limit, offset, fields, ranges)).Select(Take),
        ];
    }

    private GuildModel Take(GuildBlob guild) => Take(GuildsUtils.ToData(guild));
}
