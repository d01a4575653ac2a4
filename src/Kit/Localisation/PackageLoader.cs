/*
 * Loads a locale's texts into one package. ListFiles gets the paths from the GetLocaleFiles
 * setting or, without it, from the manifest; Read then opens and deserializes each wanted file,
 * and Load merges the results. The first failure ends the load and is returned as the result, so a
 * caller never gets a partly filled package.
 */
using System.Text;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Content.QLocalization;

/// <summary>Finds and reads the package files of a locale, all of them or none.</summary>
internal sealed class PackageLoader(TranslatorSettings settings, LocalizationSettings localizationSettings)
{
    /// <summary>
    /// 1 &lt;&lt; 20 is 1,048,576 bytes.
    /// </summary>
    private const int MaxManifestLength = 1 << 20;

    private readonly Func<string, Result<Stream, LoadError>> _findResource = settings.FindResource
        ?? throw new ArgumentException("A translator needs to find its files.");

    /// <param name="bundleName">The name of the only file to read; every file if there is none.</param>
    public Result<LocPackage, LoadError> Load(Locale locale, string? bundleName)
    {
        // With GetLocaleFiles the names and paths come from a lazy query, so they are worked out
        // during the loop below.
        var files = ListFiles(locale);
        if (!files.IsSuccessful)
            return Result<LocPackage, LoadError>.Error(files.ErrorInfo);
        var all = new LocPackage();
        foreach (var (name, path) in files.SuccessValue)
        {
            // Names are compared exactly; if no file matches, the result is a success with an
            // empty package.
            if (bundleName is not null && name != bundleName)
                continue;
            var package = Read(path);
            if (!package.IsSuccessful)
                return package;
            // Where two files have the same bundle and key, the later file wins, so the order of
            // the list counts.
            all.Merge(package.SuccessValue);
        }
        return Result<LocPackage, LoadError>.Success(all);
    }

    /// <summary>The files by the names of their bundles.</summary>
    private Result<IEnumerable<(string Name, string Path)>, LoadError> ListFiles(Locale locale)
    {
        if (settings.GetLocaleFiles is { } getLocaleFiles)
            return Success(getLocaleFiles(locale.Code).Select(path => (NameOf(path), path)));
        var manifest = _findResource(localizationSettings.ManifestFile);
        if (!manifest.IsSuccessful)
            return Result<IEnumerable<(string, string)>, LoadError>.Error(manifest.ErrorInfo);
        try
        {
            using var stream = manifest.SuccessValue;
            var lines = Encoding
                .UTF8.GetString(stream.ReadToEnd(MaxManifestLength))
                .Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            // The line "Texts/Menu" for de_DE gives the name "Menu" and the path
            // "Texts/Menu/de_DE": the name comes from the line, before the locale is added. The
            // lines are already in memory, so the query can run after the stream is closed.
            return Success(lines.Select(line => (NameOf(line), $"{line}/{locale.Code}")));
        }
        catch (IOException e)
        {
            Log<Translator>.Error(
                e,
                "Could not load data from manifest stream: {0}",
                localizationSettings.ManifestFile
            );
            return Result<IEnumerable<(string, string)>, LoadError>.Error(
                LoadError.Unknown,
                $"Could not read from stream: {localizationSettings.ManifestFile}",
                exception: e
            );
        }

        static Result<IEnumerable<(string, string)>, LoadError> Success(IEnumerable<(string, string)> files) =>
            Result<IEnumerable<(string, string)>, LoadError>.Success(files);
    }

    private Result<LocPackage, LoadError> Read(string path)
    {
        var resource = _findResource(path);
        if (!resource.IsSuccessful)
        {
            Log<Translator>.Warn(resource.ErrorInfo.Message);
            return Result<LocPackage, LoadError>.Error(resource.ErrorInfo);
        }
        // The stream that the resource finder hands over is closed here, whether or not its
        // content can be read.
        using var stream = resource.SuccessValue;
        var package = StringBinarySerializer.Deserialize(stream);
        // InvalidFormat keeps its meaning for the caller; other errors, such as WrongVersion,
        // become Unknown, with message and exception passed on.
        return package.IsSuccessful
            ? Result<LocPackage, LoadError>.Success(package.SuccessValue)
            : Result<LocPackage, LoadError>.Error(
                package.ErrorInfo.Error == DeserializationError.InvalidFormat
                    ? LoadError.InvalidFormat
                    : LoadError.Unknown,
                package.ErrorInfo.Message,
                exception: package.ErrorInfo.Exception
            );
    }

    /// <summary>
    /// Without a slash LastIndexOf gives -1, so the slice starts at 0 and the whole path is the
    /// name.
    /// </summary>
    private static string NameOf(string path) => path[(path.LastIndexOf('/') + 1)..];
}
