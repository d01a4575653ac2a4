namespace Brisko.Plenk.Services.Identity;

/// <summary>For what an address is asked and a code is sent.</summary>
public enum AuthContext
{
    Create = 0,
    Recover = 1,
    SecurityChallenge = 2,
    ChangeEmail = 3,
    Verify = 4,
    CreateOrRecover = 5,
    AttributeEmail = 6,
}
