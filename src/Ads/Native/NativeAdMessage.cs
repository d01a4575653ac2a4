using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Brisko.Ads.Engine;

/// <summary>What a device tells of one of its ads.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
internal sealed record NativeAdMessage
{
    [JsonIgnore]
    public AdMoment Moment { get; init; }

    /// <summary>The number of the ad.</summary>
    public string ObjectHashCode { get; init; } = "";

    public string ImpressionId { get; init; } = "";

    public string SurfaceName { get; init; } = "";

    public string AdCreativeType { get; init; } = "";

    /// <summary>How far the ad came with too little memory; none if that wasn't the trouble.</summary>
    public string? Stage { get; init; }

    public LoadedAdDetails? LoadedAdDetails { get; init; }

    [JsonIgnore]
    public bool HasCredit { get; init; }

    public int? Handle => int.TryParse(ObjectHashCode, CultureInfo.InvariantCulture, out var handle) ? handle : null;

    public AdEventArgs Args =>
        new(SurfaceName, ImpressionId, HasCredit)
        {
            Stage = string.IsNullOrEmpty(Stage) ? null : Stage,
            LoadedAdDetails = LoadedAdDetails,
        };

    /// <summary>Most are objects; those about rewards and icons are words between colons.</summary>
    /// <returns>None for one that isn't about an ad, or is damaged.</returns>
    public static NativeAdMessage? Read(string name, string text)
    {
        if (!NativeMessages.OfAds.TryGetValue(name, out var form))
            return null;
        if (form.Fields is not { } fields)
            return AdRecords.Read<NativeAdMessage>(text) is { } message ? message with { Moment = form.Moment } : null;
        var words = text.Split(':');
        return words.Length < fields.Length
            ? null
            : new()
            {
                Moment = form.Moment,
                ObjectHashCode = words[0],
                SurfaceName = Find("surface") ?? "",
                ImpressionId = Find("impression") ?? "",
                Stage = Find("stage"),
                HasCredit = Find("credit") == "1",
            };

        string? Find(string field) => Array.IndexOf(fields, field) is >= 0 and var index ? words[index] : null;
    }
}
