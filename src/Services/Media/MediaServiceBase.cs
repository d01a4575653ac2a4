namespace Brisko.Plenk.Services.Media;

/// <summary>Pictures and films that players share. The app asks for none yet.</summary>
public abstract class MediaServiceBase;
