namespace Brisko.Content.QLocalization;

public sealed record LocalizationSettings
{
    /// <summary>The resource that lists the package files where nothing else does.</summary>
    public string ManifestFile { get; init; } = "Localization/manifest";
}
