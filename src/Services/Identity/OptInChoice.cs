namespace Brisko.Plenk.Services.Identity;

/// <summary>Whether the player wants e-mails that advertise.</summary>
public enum OptInChoice
{
    No = 0,
    Yes = 1,
    NoChoice = 2,
}
