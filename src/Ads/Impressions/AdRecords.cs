using Brisko.Core.QLogger;
using Lexaloo.Common.Json;
using Newtonsoft.Json;

namespace Brisko.Ads.Engine;

/// <summary>Records as texts, for the device's own ads and for the next start.</summary>
internal static class AdRecords
{
    public static string Write(object record) => JsonConvert.SerializeObject(record);

    /// <returns>None for a text that is damaged or missing.</returns>
    public static T? Read<T>(string? text)
        where T : class
    {
        try
        {
            return string.IsNullOrEmpty(text) ? null : LexaJsonSerializer.ReadResponse<T>(text);
        }
        catch (JsonException e)
        {
            Log<T>.Warn(e, "A record can't be read: {0}", text);
            return null;
        }
    }
}
