using Lexaloo.Common.Localisation;

namespace Lexaloo.App;

/// <summary>The languages of the game: the folders of their texts, and their locales.</summary>
public static class Locales
{
    /// <summary>English first, with which the others are compared.</summary>
    public static readonly IReadOnlyDictionary<string, string> ByLanguage = new OrderedDictionary<string, string>(
        from language in LocUtils.Languages
        orderby language != LocaleCode.EN
        select KeyValuePair.Create(language.GetLanguageName(), LocUtils.GetLocaleOf(language)!)
    );
}
