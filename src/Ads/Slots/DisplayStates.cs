namespace Brisko.Ads.Engine;

public enum DisplayStates
{
    Idle,

    /// <summary>For an ad.</summary>
    Waiting,
    Opening,
    Displayed,
    Hidden,
}
