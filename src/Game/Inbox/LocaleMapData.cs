using Lexaloo.Common.Localisation;

namespace Lexaloo.Game;

/// <summary>A text for each language. No other one stands in for a language that has none.</summary>
public sealed class LocaleMapData : LocaleMap<string>, ILocalizedData
{
    public string? GetLocalizedString() => LocUtils.ChooseFromLocaleMap(this);
}
