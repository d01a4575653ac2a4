namespace Brisko.Authentication;

/// <summary>Marks the flows that a migration may have keep what it logs in.</summary>
public interface IAuthenticationStore;
