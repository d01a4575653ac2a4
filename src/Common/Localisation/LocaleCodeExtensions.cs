/*
 * Turns a language into its short text; a number outside the enum gives "Invalid".
 */
using Lexaloo.Common.Enumerations;

namespace Lexaloo.Common.Localisation;

public static class LocaleCodeExtensions
{
    public static string GetLanguageName(this LocaleCode code) =>
        Enum.IsDefined(code) ? code.GetEnumStringValue() : nameof(LocaleCode.Invalid);
}
