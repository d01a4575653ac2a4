using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.ExceptionServices;

namespace Lightbox;

/// <summary>What the engine needs to know of a component class, found out once.</summary>
internal sealed class ComponentType
{
    private static readonly ConcurrentDictionary<Type, ComponentType> Known = new();

    private readonly Type _type;

    private ComponentType(Type type)
    {
        _type = type;
        Order = type.GetCustomAttribute<StepOrderAttribute>()?.Order ?? 0;
        Steps = type.IsAssignableTo(typeof(IStep));
        LateSteps = type.IsAssignableTo(typeof(ILateStep));
        HearsBoxChanges = Overrides(type, "OnBoxChanged");
    }

    /// <summary>What templates set and clones copy.</summary>
    public Settable[] Settables => field ??= Settable.Of(_type);

    public int Order { get; }
    public bool Steps { get; }
    public bool LateSteps { get; }
    public bool HearsBoxChanges { get; }

    public static ComponentType Of(Type type) => Known.GetOrAdd(type, static type => new ComponentType(type));

    public Component Create()
    {
        try
        {
            return (Component)Activator.CreateInstance(_type)!;
        }
        catch (TargetInvocationException error)
        {
            ExceptionDispatchInfo.Throw(error.InnerException!);
            throw;
        }
    }

    private static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, [])!.DeclaringType
        != typeof(Component);
}
