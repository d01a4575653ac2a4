namespace Lexaloo.Home;

/// <summary>Each kind of card has its template.</summary>
public sealed class FeatureCarouselSectionResolver : PrefabResolverBase<FeatureCarouselSection, ViewModelBase>
{
    protected override FeatureCarouselSection GetSwitchDataFromObject(object? data) =>
        data is FeatureCarouselSectionData card ? card.SectionName : FeatureCarouselSection.None;
}
