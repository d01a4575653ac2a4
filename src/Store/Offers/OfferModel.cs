using System.Globalization;
using Lexaloo.Common.Time;

namespace Lexaloo.Store;

/// <summary>A package that is sold for a time, with a name and a picture of its own.</summary>
public sealed class OfferModel
{
    private readonly OfferData _data;

    public OfferModel(OfferData data)
    {
        _data = data;
        StartTime = ParseDate(data.StartDate);
        EndTime = ParseDate(data.EndDate);
    }

    public string PackageIdentifier => _data.PackageIdentifier;

    public int Version => _data.Version;

    /// <summary>None for one that has always been there.</summary>
    public DateTime? StartTime { get; }

    /// <summary>None for one that stays.</summary>
    public DateTime? EndTime { get; }

    public OfferFeatureCarouselConfigData? FeatureCarousel => Texts?.FeatureCarousel;

    /// <summary>None for one without a picture or a way on.</summary>
    public OfferStoreInAppDialogConfigData? InAppDialog =>
        Texts?.InAppDialog is { CtaButtonLink: not (null or ""), BackgroundImage: not (null or "") } dialog
            ? dialog
            : null;

    public string StoreTitle => LocMain.Translate(Texts?.StoreCell?.Title);

    public string StoreBadgeText => LocMain.Translate(Texts?.StoreCell?.BadgeText);

    public ExternalTextureRef FeatureCarouselBackground =>
        new(FeatureCarousel?.BackgroundImageName, TextureAssetType.OffersFeatureCarouselBackground);

    public bool IsValidForFeatureCarousel =>
        FeatureCarousel is { Header: not (null or ""), Title: not (null or ""), Subtitle: not (null or "") };

    public bool IsValidForStore => StoreTitle != "" && StoreBadgeText != "";

    /// <summary>0 for one that stays, negative once it has ended.</summary>
    public double SecondsLeft => EndTime is { } end ? (end - TimeUtils.ServerDateTime()).TotalSeconds : 0;

    private LocalizedOfferConfigData? Texts =>
        _data.Texts?.GetValueOrDefault(LocUtils.GetCurrentLocaleCode())
        ?? _data.Texts?.GetValueOrDefault(LocaleCode.EN);

    public bool IsActive()
    {
        var now = TimeUtils.ServerDateTime();
        return (StartTime is not { } start || now > start)
            // An offer that ends when it begins stays.
            && (EndTime is not { } end || StartTime == end || now < end);
    }

    private DateTime? ParseDate(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return null;
        if (DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var date))
            return date.Kind == DateTimeKind.Utc ? date : date.ToUniversalTime();
        Log<OfferModel>.Error("The offer {0} has the date {1}, which is none", PackageIdentifier, text);
        return null;
    }
}
