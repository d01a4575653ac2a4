namespace Brisko.Plenk.Services.Identity;

/// <summary>How the password of an account was made. Travels by name.</summary>
public enum PasswordType
{
    HQX_AUTOGEN = 0,
    HQX_DEVICE = 1,
    HQX_CUSTOM = 2,
    CARDLET_TEMP = 3,
    CARDLET_USER = 4,
}
