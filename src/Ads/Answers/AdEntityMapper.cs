using Brisko.Core.JsonUtil;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Ads.Engine;

/// <summary>
/// Reads the ad server's answers. What is missing, or of another kind, counts as its default value; no answer stops it.
/// </summary>
public static partial class AdEntityMapper
{
    private const string ConsentMapping = "cmp_mapping_";

    /// <summary>Without a name, a known type and a setting the device's own ads run.</summary>
    public static InitializationConfiguration ToConfiguration(IReadOnlyDictionary<string, object?> answer)
    {
        var type = StringUtil.ToStringInvariant(answer.GetValueOrDefault("type") ?? "native");
        if (type.Equals("native", StringComparison.OrdinalIgnoreCase))
            return InitializationConfiguration.GetEmptyNativeConfiguration();
        if (!type.Equals("uni", StringComparison.OrdinalIgnoreCase))
        {
            Log<InitializationConfiguration>.Warn(
                "compulsory attribute \"type\" has an unrecognized value: \"{0}\" in initialization config",
                type
            );
            return InitializationConfiguration.GetEmptyNativeConfiguration();
        }
        var name = StringUtil.ToStringInvariant(answer.GetValueOrDefault("name") ?? "");
        var settings = answer
            .Where(static member => member.Key is not ("name" or "type"))
            .ToDictionary(static member => member.Key, static member => member.Value);
        if (name != "" && settings.Count > 0)
            return new(name, InitializationConfiguration.Implementation.UniDrav, settings);
        Log<InitializationConfiguration>.Warn(
            "compulsory attribute in initialization config response is null or empty. name:{0}, type:{1} configurations:{2}",
            name,
            type,
            Json.Serialize(settings)
        );
        return InitializationConfiguration.GetEmptyNativeConfiguration();
    }

    /// <param name="defaultSettingsId">For an answer that names none.</param>
    public static ConsentManagementConfiguration ToConsent(
        Dictionary<string, object?> answer,
        string? defaultSettingsId = null
    )
    {
        var mappings = answer
            .Where(static member =>
                member is { Value: string } && member.Key.StartsWith(ConsentMapping, StringComparison.Ordinal)
            )
            .ToDictionary(static member => member.Key[ConsentMapping.Length..], static member => (string)member.Value!);
        if (
            CollectionsUtil.GetDictionary(answer, "cmp_ad_consent") is not { } settings
            || !settings.ContainsKey("cmp_vendor")
            || !settings.ContainsKey("cmp_enable")
            || !settings.ContainsKey("cmp_reprompt")
            || mappings.Count == 0
        )
            return ConsentManagementConfiguration.GetDefaultConfig();
        var id = settings.GetValueOrDefault("cmp_config_id") as string;
        if (string.IsNullOrWhiteSpace(id))
            id = defaultSettingsId;
        if (string.IsNullOrWhiteSpace(id))
            return ConsentManagementConfiguration.GetDefaultConfig();
        var vendor = settings["cmp_vendor"] as string;
        return new()
        {
            SettingsId = id,
            Vendor =
                vendor?.Trim().Equals("usercentrics", StringComparison.OrdinalIgnoreCase) == true
                    ? ConsentManagementConfiguration.Implementation.Usercentrics
                    : ConsentManagementConfiguration.Implementation.Brisko,
            Enabled = settings["cmp_enable"] is true,
            ShouldReprompt = settings["cmp_reprompt"] is true,
            ControllerId = settings.GetValueOrDefault("cmp_controller_id") as string,
            LastUpdated = ReadTime(settings.GetValueOrDefault("cmp_last_updated_ts")),
            DpsMappings = mappings,
        };
    }

    private static DateTimeOffset? ReadTime(object? value) =>
        value is long milliseconds
        && milliseconds >= DateTimeOffset.MinValue.ToUnixTimeMilliseconds()
        && milliseconds <= DateTimeOffset.MaxValue.ToUnixTimeMilliseconds()
            ? DateTimeOffset.FromUnixTimeMilliseconds(milliseconds)
            : null;
}
