namespace Brisko.Plenk.Services.Graph;

public enum GraphServiceError
{
    Unknown = -1,
    InternalError = -2,
    PlayerIdNotFound = -3,

    /// <summary>The request was good, but nothing fits it.</summary>
    NoHits = -4,

    PreconditionFailure = -5,
}
