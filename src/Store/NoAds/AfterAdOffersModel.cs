namespace Lexaloo.Store;

public sealed class AfterAdOffersModel
{
    /// <summary>When each offer was shown last, by its id.</summary>
    public Dictionary<string, DateTime> LastDisplayedOffers { get; } = [];

    /// <summary>None shows before.</summary>
    public DateTime NextDisplayableOfferTime { get; set; }
}
