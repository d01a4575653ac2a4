namespace Brisko.Plenk.Services.Storage;

public enum BlobType
{
    Regular = 0,
    Append = 1,

    /// <summary>Only the player may read it.</summary>
    Private = 2,

    Increment = 3,
    PrivateIncrement = 4,
}
