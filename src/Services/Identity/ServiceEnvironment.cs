namespace Brisko.Plenk.Services.Identity;

/// <summary>Which installation of the identity service is asked.</summary>
public enum ServiceEnvironment
{
    Production = 0,
    Staging = 1,
    Staging2 = 2,
    Staging3 = 3,
}
