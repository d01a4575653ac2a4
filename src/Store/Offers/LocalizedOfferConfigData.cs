using Newtonsoft.Json;

namespace Lexaloo.Store;

/// <summary>What an offer says in one language, at each place where it shows.</summary>
public sealed record LocalizedOfferConfigData(
    [property: JsonProperty("config_feature_carousel")] OfferFeatureCarouselConfigData? FeatureCarousel,
    [property: JsonProperty("config_store")] OfferStoreCellConfigData? StoreCell,
    [property: JsonProperty("config_iad")] OfferStoreInAppDialogConfigData? InAppDialog
);
