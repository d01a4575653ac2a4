namespace Brisko.Plenk.Services.Identity;

/// <summary>What the e-mail holds that proves an address.</summary>
public enum VerificationMethod
{
    Code = 0,
    Link = 1,
}
