/*
 * Holds a singular and a plural for each language; PluralizeWithLocaleMap picks one.
 */
namespace Lexaloo.Common.Localisation;

public class PluralizableLocaleMap : LocaleMap<PluralizableStringConfig>;
