namespace Brisko.Authentication.V2;

/// <summary>Takes over accounts for the second version of the flow. So far it only holds what that needs.</summary>
public abstract class MigrationFlowBase : IDisposable
{
    public abstract void Dispose();
}
