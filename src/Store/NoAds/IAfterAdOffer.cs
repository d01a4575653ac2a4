namespace Lexaloo.Store;

/// <summary>What a feature offers after a card between two turns, in place of a package.</summary>
public interface IAfterAdOffer
{
    /// <summary>As the experiment calls such offers.</summary>
    string OfferType { get; }

    bool CanShow(AfterAdOfferConfig offer);

    DialogController? Show(AfterAdOfferConfig offer);
}
