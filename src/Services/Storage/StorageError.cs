namespace Brisko.Plenk.Services.Storage;

public enum StorageError
{
    Unknown = -1,
    InternalError = -2,
    AlreadyExists = -3,
    DoesNotExist = -4,

    /// <summary>Somebody else has written in between.</summary>
    CasMismatch = -5,

    NegativeInitialValue = -6,
}
