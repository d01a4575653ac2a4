namespace Brisko.Authentication.V2;

/// <summary>The second version of the flow. It has no operations yet; packages may wrap it.</summary>
public abstract class AuthenticationFlowBase : IDisposable
{
    public abstract void Dispose();
}
