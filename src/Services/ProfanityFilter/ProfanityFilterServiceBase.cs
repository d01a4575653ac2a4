namespace Brisko.Plenk.Services.ProfanityFilter;

/// <summary>Finds bad words. The app asks for none yet.</summary>
public abstract class ProfanityFilterServiceBase
{
    public IReadOnlyList<ProfanityFeatureType> AllFeatures { get; } =
    [ProfanityFeatureType.LeetSpeak, ProfanityFeatureType.Confusables, ProfanityFeatureType.TxtSpeak];
}
