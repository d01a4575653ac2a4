namespace Brisko.DLC;

/// <summary>The files of one set of content, in groups that may need each other.</summary>
public class Manifest
{
    public const string kHashPlaceholder = "##HASH_PLACEHOLDER##";
    public const string kDefaultInputFilename = "manifest.json";
    public const string kDefaultOutputFilename = "manifest.zip";

    public delegate bool FileFilter(ManifestFile file);

    /// <summary>A newer manifest has a larger one.</summary>
    public long BuildTime { get; set; }

    /// <summary>The version of the app's content that the manifest was made for.</summary>
    public string? AppVersion { get; set; }

    /// <summary>Of the manifest's own text.</summary>
    public string? Hash { get; set; }

    public object? Meta { get; set; }

    public List<ManifestGroup>? Groups { get; set; }

    public IEnumerable<ManifestFile> AllFiles(FileFilter? filter) =>
        (Groups ?? []).SelectMany(group => AllFilesInGroup(group, filter));

    /// <returns>Copies, without the files of the groups that this one needs.</returns>
    public IEnumerable<ManifestFile> AllFilesInGroup(ManifestGroup group, FileFilter? filter) =>
        (group.Files ?? [])
            .Where(file => filter == null || filter(file))
            .Select(file => new ManifestFile(file)
            {
                Path = group.Subdirectory == null ? file.Path : Path.Combine(group.Subdirectory, file.Path ?? ""),
            });
}
