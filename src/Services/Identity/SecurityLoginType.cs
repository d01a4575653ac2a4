namespace Brisko.Plenk.Services.Identity;

/// <summary>With what a player passes a security challenge.</summary>
public enum SecurityLoginType
{
    BriskoEmailAuth = 0,
    BriskoEmailPassword = 1,
    Facebook = 2,
    Captcha = 3,
    BriskoEmailToken = 4,
}
