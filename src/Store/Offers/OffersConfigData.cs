using Newtonsoft.Json;

namespace Lexaloo.Store;

/// <summary>The offers that an experiment sets.</summary>
public sealed record OffersConfigData([property: JsonProperty("packages")] IReadOnlyList<OfferData>? Packages);
