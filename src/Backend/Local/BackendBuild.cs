namespace Lexaloo.Backend;

/// <summary>Changes with everything by which client and back end understand each other.</summary>
internal static class BackendBuild
{
    public static string Id { get; } =
        string.Concat(
            new[] { typeof(LocalBackend), typeof(Simulation.GameSimulation), typeof(Wire.UserResponse) }.Select(type =>
                type.Module.ModuleVersionId.ToString("N")[..8]
            )
        );
}
