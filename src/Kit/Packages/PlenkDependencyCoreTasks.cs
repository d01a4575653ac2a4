using Brisko.Core.Util;

namespace Brisko.Core.Tasks;

/// <summary>Lets delays end on the container's dispatcher for as long as the container lives.</summary>
public sealed class PlenkDependencyCoreTasks : Plenk.Dependency<PlenkDependencyCoreUtil>
{
    public override void Init(Plenk.Builder plenkBuilder) =>
        plenkBuilder.AddDecorator<ThreadDispatcherBase>(
            (kit, dispatcher) =>
            {
                TaskUtil.SetThreadDispatcherFactory(() => kit.Get<ThreadDispatcherBase>());
                kit.OnDispose<ThreadDispatcherBase>(() => TaskUtil.SetThreadDispatcherFactory(null));
                return dispatcher;
            }
        );
}
