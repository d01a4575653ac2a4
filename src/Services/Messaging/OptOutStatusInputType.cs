namespace Brisko.Plenk.Services.Messaging;

/// <summary>Where the player was asked.</summary>
public enum OptOutStatusInputType
{
    CreateAccount = 0,
    EmailAttribution = 1,
    GameFlow = 2,
}
