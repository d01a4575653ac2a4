namespace Lexaloo.Common.Localisation;

public static class LocaleCodeExtensions
{
    public static string GetLanguageName(this LocaleCode code) =>
        code switch
        {
            LocaleCode.EN => "en",
            LocaleCode.DE => "de",
            LocaleCode.ES => "es",
            LocaleCode.FR => "fr",
            LocaleCode.GB => "gb",
            LocaleCode.IT => "it",
            LocaleCode.PT => "pt",
            _ => "Invalid",
        };
}
