namespace Brisko.Plenk.Services.CsReport;

/// <summary>Reports to customer support. The app sends its reports to the game's own back end.</summary>
public abstract class CsReportServiceBase;
