namespace Brisko.Plenk.Services.Common;

public abstract class JwtLoginProviderBase : IDisposable
{
    public abstract event EventHandler? SessionExpired;

    public abstract void Dispose();
}
