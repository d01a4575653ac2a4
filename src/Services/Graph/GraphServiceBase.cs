namespace Brisko.Plenk.Services.Graph;

/// <summary>Relations between players. The app asks for none of them yet.</summary>
public abstract class GraphServiceBase;
