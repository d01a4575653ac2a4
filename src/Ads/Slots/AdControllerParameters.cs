namespace Brisko.Ads.Engine;

/// <summary>A slot, and what its controller works with.</summary>
/// <param name="Layer">Draws the ads.</param>
/// <param name="TrackImpression">To be told of each ad that was seen.</param>
public sealed record AdControllerParameters(
    string SlotName,
    AdSlotType SlotType,
    InitializationConfiguration Configuration,
    AdServer Server,
    IReportService ReportService,
    IAdLayer Layer,
    ConsentManager Consent,
    Action<LineItem> TrackImpression
);
