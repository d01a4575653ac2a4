namespace Brisko.Authentication;

/// <summary>Marks the flows that a migration may ask to answer security challenges.</summary>
public interface ISecurityChallengeResolver;
