namespace Brisko.Plenk.Services.Track;

/// <summary>Where an event belongs, from the widest group to the narrowest.</summary>
public sealed record Taxonomy(
    string? Kingdom = null,
    string? Phylum = null,
    string? Clazz = null,
    string? Family = null,
    string? Genus = null
);
