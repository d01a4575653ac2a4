using Newtonsoft.Json;

namespace Lexaloo.Store;

/// <param name="PackageIds">The best first.</param>
public sealed record AfterAdIAPOfferConfig([property: JsonProperty("package_ids")] IReadOnlyList<string>? PackageIds);
