using Brisko.Content.QLocalization;
using Brisko.Core.Util;

namespace Lexaloo.App;

public static class ShippedTexts
{
    /// <summary>Has a translator find the texts that come with the game.</summary>
    public static TranslatorSettings In(this TranslatorSettings settings, IShippedFiles files) =>
        settings with
        {
            GetLocaleFiles = locale => files.List(ShippedFiles.FolderOfTexts(locale)),
            FindResource = path =>
                files.Open(path) is { } file
                    ? Result<Stream, LoadError>.Success(file)
                    : Result<Stream, LoadError>.Error(LoadError.NotFound, $"Could not find locale file at: {path}"),
        };
}
