namespace Brisko.Authentication;

/// <summary>Whether to go on with an account that the device knows already.</summary>
public enum FrictionlessRecoveryChoice
{
    RecoverOrCreateAttached = 0,
    Cancel = 1,
}
