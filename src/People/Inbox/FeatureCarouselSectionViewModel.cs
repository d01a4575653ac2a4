/*
 * Holds the card data that subclasses read through SectionData and handles a press: inside an
 * inbox card the press goes to that card, elsewhere it is merely counted.
 */
namespace Lexaloo.People;

/// <summary>What all cards above the games have in common.</summary>
public class FeatureCarouselSectionViewModel : ViewModelBase
{
    private FeatureCarouselSectionData _card = null!;

    protected FeatureCarouselSectionData SectionData => _card;

    /// <summary>Leads to the feature.</summary>
    public virtual void OnSectionClick()
    {
        if (Object.Above<UICardInboxFeaturedViewModel>() is { } inbox)
            inbox.OnPress();
        else
            FeatureCarouselTaxonomy.TrackFeatureCarouselCellClick(_card);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Set before the base call, so whatever that call triggers can read the card.
        _card = (FeatureCarouselSectionData)data[0]!;
        base.InitializeInternal(parent, data);
    }
}
