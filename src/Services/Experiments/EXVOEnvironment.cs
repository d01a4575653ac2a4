namespace Brisko.Plenk.Services.EXVO;

/// <summary>On the wire an environment is its name in small letters.</summary>
public enum EXVOEnvironment
{
    Production = 0,
    Staging = 1,
    Development = 2,
}
