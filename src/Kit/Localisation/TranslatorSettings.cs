using Brisko.Core.Util;

namespace Brisko.Content.QLocalization;

/// <summary>Where a translator finds its locale and its package files.</summary>
public sealed record TranslatorSettings(LocaleSelectorBase LocaleSelector)
{
    /// <summary>Opens a package file or the manifest by its path.</summary>
    public Func<string, Result<Stream, LoadError>>? FindResource { get; init; }

    /// <summary>Lists the paths of a locale's package files by its code, in place of the manifest.</summary>
    public Func<string, IEnumerable<string>>? GetLocaleFiles { get; init; }
}
