namespace Lexaloo.Store;

/// <summary>What is paid again and again. Without it, none is sold.</summary>
public interface ISubscriptionsManager
{
    bool IsPackageAnInvalidSubscription(PackageModel package);
}
