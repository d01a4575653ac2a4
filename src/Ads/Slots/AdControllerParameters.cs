namespace Brisko.Ads.Engine;

/// <summary>A slot, and what its controller works with.</summary>
/// <param name="Layer">Draws the ads.</param>
public sealed record AdControllerParameters(
    string SlotName,
    AdSlotType SlotType,
    InitializationConfiguration Configuration,
    AdServer Server,
    IReportService ReportService,
    IAdLayer Layer
);
