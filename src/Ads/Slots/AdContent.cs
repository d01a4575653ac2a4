/*
 * Holds one piece of an ad's creative as data that is set once, at creation. LineItem gathers such
 * pieces in AdContents, and AdLoader rejects a line item without any unless it is a consent
 * question. Texts default to empty instead of null.
 */
namespace Brisko.Ads.Engine;

/// <summary>A part of what an ad shows.</summary>
public sealed record AdContent
{
    public long Id { get; init; }

    public string SubType { get; init; } = "";

    public PayloadType PayloadDataType { get; init; }

    public string Payload { get; init; } = "";

    public string PayloadBaseUrl { get; init; } = "";

    public int Bitrate { get; init; }

    public string OfferText { get; init; } = "";

    public string OfferSubText { get; init; } = "";

    public ProgressType VideoProgressType { get; init; }

    public ContentClassType ContentClass { get; init; }

    /// <summary>By which a vendor knows it.</summary>
    public string Vic { get; init; } = "";

    public string ThirdPartyUserId { get; init; } = "";

    /// <summary>From 0 to 1.</summary>
    public float Opacity { get; init; } = 1;

    public int Height { get; init; }

    public int Width { get; init; }

    public string SizeType { get; init; } = "";

    /// <summary>
    /// None comes first, so it is what a part has when no type was set.
    /// </summary>
    public enum PayloadType
    {
        None,
        Html,
        Url,
    }

    public enum ProgressType
    {
        None,
        Timer,
        PowerBar,
    }

    /// <summary>
    /// Unsupported is the default value, so a part counts as usable only once a class has been set.
    /// </summary>
    public enum ContentClassType
    {
        Unsupported,
        Content,
        BrandedAsset,
        ThirdParty,
        DapAsset,
    }
}
