namespace Lexaloo.App;

/// <summary>A manager that stays as it is when the player logs out, and so needs only others that do.</summary>
public abstract class PersistentInjectableBase : InjectableBase
{
    protected sealed override bool SupportsReInitialization => false;

    protected override void ValidateDependenciesInternal(InjectableBase[] dependencies)
    {
        if (dependencies.Any(needed => needed is not PersistentInjectableBase))
        {
            throw new ArgumentException(
                $"{Name} is dependent on at least one non PersistentInjectableBase, please fix error"
            );
        }
    }
}
