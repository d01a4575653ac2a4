namespace Brisko.Plenk.Services.Common;

public enum BriskoServicesEnvironment
{
    Production = 0,
    Staging = 1,
    Internal = 2,

    /// <summary>Production, reached through a network that shortens the way.</summary>
    GlobalAccelerator = 3,
}
