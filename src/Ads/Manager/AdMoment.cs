namespace Brisko.Ads.Engine;

/// <summary>What becomes of an ad.</summary>
public enum AdMoment
{
    Loaded,
    FailedToLoad,
    Displayed,
    Clicked,

    /// <summary>The player has closed it.</summary>
    Dismissed,
    FailedToDisplay,

    /// <summary>It was left out, as the ad server wants it now and then.</summary>
    Skipped,

    /// <summary>From here on it is about the icon that leads to it.</summary>
    IconLoaded,
    IconDisplayed,
    IconClicked,
    IconFailedToDisplay,
}
