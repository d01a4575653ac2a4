namespace Brisko.Plenk.Services.Track;

public enum EventStructureType
{
    Structured = 0,

    /// <summary>With members of its own beside its free part.</summary>
    Extension = 1,
    SemiStructured = 2,
}
