namespace Lexaloo.People;

public sealed class OffersUIManagerModel
{
    /// <summary>By dialog and version of the offer, in which stretch of its time it was seen last.</summary>
    public Dictionary<string, int> OfferDialogLastSurfacedWindow { get; set; } = [];
}
