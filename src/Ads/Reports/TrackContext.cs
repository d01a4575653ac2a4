/*
 * Carries eight optional texts for one count, turning empty ones into null when it is built, so
 * that a reader can test for null alone. The properties stay settable, and a later set stores its
 * text as given.
 */
namespace Brisko.Ads.Engine;

/// <summary>What a device's own ads want to have counted. An empty text is none.</summary>
public sealed class TrackContext(
    string? counter,
    string? kingdom,
    string? phylum,
    string? clazz,
    string? family,
    string? genus,
    string? value,
    string? milestone
)
{
    public string? Counter { get; set; } = EmptyToNull(counter);

    public string? Kingdom { get; set; } = EmptyToNull(kingdom);

    public string? Phylum { get; set; } = EmptyToNull(phylum);

    public string? Clazz { get; set; } = EmptyToNull(clazz);

    public string? Family { get; set; } = EmptyToNull(family);

    public string? Genus { get; set; } = EmptyToNull(genus);

    public string? Value { get; set; } = EmptyToNull(value);

    public string? Milestone { get; set; } = EmptyToNull(milestone);

    public override string ToString() =>
        $"counter:{Counter} kingdom:{Kingdom} phylum:{Phylum} class:{Clazz} family:{Family} genus:{Genus} value:{Value} milestone:{Milestone}";

    /// <summary>
    /// Only the exact empty text becomes null; a single space or "a" comes back unchanged.
    /// </summary>
    private static string? EmptyToNull(string? text) => text == "" ? null : text;
}
