namespace Lexaloo.Store;

/// <summary>An ad is on its way.</summary>
public sealed class AdWaitViewModel : ViewModelBase, IDisposable
{
    public void Dispose()
    {
        if (this.IsAlive())
            Object.Destroy();
    }
}
