/*
 * Holds the labels under which TrackDeepLink counts a link; DeepLinkParameters inherits them, so
 * they travel among its other keys.
 */
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>What a link says about itself for the statistics.</summary>
public class DeepLinkTaxonomyParameters
{
    [JsonProperty("lx_counter")]
    public string? LxCounter { get; set; }

    [JsonProperty("lx_kingdom")]
    public string? LxKingdom { get; set; }

    /// <summary>
    /// DynamicLinkManager adds "oneLink" or "dynamicLink" under this key to links made without one.
    /// </summary>
    [JsonProperty("lx_phylum")]
    public string? LxPhylum { get; set; }

    [JsonProperty("lx_class")]
    public string? LxClass { get; set; }

    [JsonProperty("lx_family")]
    public string? LxFamily { get; set; }

    [JsonProperty("lx_genus")]
    public string? LxGenus { get; set; }

    [JsonProperty("lx_value")]
    public int? LxValue { get; set; }

    [JsonProperty("lx_milestone")]
    public string? LxMilestone { get; set; }
}
