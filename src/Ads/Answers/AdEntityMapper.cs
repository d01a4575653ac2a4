using Brisko.Core.JsonUtil;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Ads.Engine;

/// <summary>
/// Reads the ad server's answers. What is missing, or of another kind, counts as its default value; no answer stops it.
/// </summary>
public static partial class AdEntityMapper
{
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
}
