namespace Brisko.Plenk.Services.ProfanityFilter;

/// <summary>The disguises of bad words that the filter sees through.</summary>
public enum ProfanityFeatureType
{
    LeetSpeak = 0,
    TxtSpeak = 1,
    Confusables = 2,
}
