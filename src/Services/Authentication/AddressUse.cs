namespace Brisko.Authentication;

/// <summary>What becomes of an address that has been proved.</summary>
public enum AddressUse
{
    /// <summary>The account that is logged in gets it.</summary>
    Attach = 0,

    /// <summary>The account that it has is logged in, or it gets one. The other one stays as it was.</summary>
    OwnAccount = 1,

    /// <summary>It is known to be another player's: a conflict, without asking the service.</summary>
    Conflict = 2,
}
