using Newtonsoft.Json;

namespace Lexaloo.Store;

/// <summary>What a pack of coins brings more than the smallest one would for the same price.</summary>
public sealed record BonusTagData([property: JsonProperty("store_tag_strings")] LocaleMap<BonusTagTexts>? Texts)
{
    /// <summary>The English ones stand in for those of other languages.</summary>
    public BonusTagTexts? LocalizedTexts =>
        LocUtils.ChooseFromLocaleMap(Texts) ?? Texts?.GetValueOrDefault(LocaleCode.EN);
}
