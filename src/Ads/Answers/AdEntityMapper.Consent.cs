/*
 * Reads from an answer how consent is managed. The vendor and its settings lie in the nested
 * cmp_ad_consent, the mappings beside it at the top level, and ToConsent joins them or gives null
 * when a required one is missing.
 */
using static Brisko.Core.Util.CollectionsUtil;
using Members = System.Collections.Generic.Dictionary<string, object?>;

namespace Brisko.Ads.Engine;

public static partial class AdEntityMapper
{
    private const string MappingPrefix = "cmp_mapping_";

    /// <returns>None when the server doesn't say who asks, or for whom.</returns>
    public static ConsentManagementConfiguration? ToConsent(Members answer)
    {
        // The prefix is cut off, so cmp_mapping_abc becomes the key abc; members whose value is no
        // text are left out.
        var mappings = answer
            .Where(static member => member.Key.StartsWith(MappingPrefix, StringComparison.Ordinal))
            .Where(static member => member.Value is string)
            .ToDictionary(static member => member.Key[MappingPrefix.Length..], static member => (string)member.Value!);
        // The two switches must be present, whatever their value, and at least one mapping must
        // remain.
        return
            GetDictionary(answer, "cmp_ad_consent") is { } consent
            && GetString(consent, "cmp_vendor") is { } vendor
            && consent.ContainsKey("cmp_enable")
            && consent.ContainsKey("cmp_reprompt")
            && mappings.Count > 0
            ? new(
                vendor.Trim().ToLowerInvariant(),
                GetOrDefault(consent, "cmp_enable", false),
                GetOrDefault(consent, "cmp_reprompt", false),
                GetString(consent, "cmp_config_id", ""),
                GetString(consent, "cmp_controller_id", ""),
                GetNullableLong(consent, "cmp_last_updated_ts"),
                mappings
            )
            : null;
    }
}
