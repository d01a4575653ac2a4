namespace Brisko.Plenk.Services.Compliance;

public enum ComplianceServiceErrorCategory
{
    Unknown = 0,

    /// <summary>Nobody was asked, because the request could not be made.</summary>
    Precondition = 1,

    PlayerDeleted = 2,
}
