namespace Brisko.Authentication;

/// <summary>Takes over the accounts of other apps. So far it only holds what that needs.</summary>
public abstract class MigrationFlowBase : IDisposable
{
    public abstract void Dispose();
}
