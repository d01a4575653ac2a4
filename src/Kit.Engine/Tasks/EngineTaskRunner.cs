using Lightbox;

namespace Brisko.Core.Tasks;

/// <summary>Runs the routines of code that stands on no object of the stage.</summary>
internal sealed class EngineTaskRunner : Component
{
    private const string HostName = "Engine Task Runner";

    public static EngineTaskRunner GetOrCreateInstance() =>
        Stage.Current.Roots.FirstOrDefault(root => root.Name == HostName)?.Get<EngineTaskRunner>()
        ?? new SceneObject(HostName, box: false) { KeepAcrossScenes = true }.Add<EngineTaskRunner>();
}
