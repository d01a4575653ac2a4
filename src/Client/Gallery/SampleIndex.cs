using System.Reflection;
using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client.Gallery;

/// <summary>All methods marked as samples.</summary>
internal static class SampleIndex
{
    /// <summary>By their addresses, such as DialogSamples/Error.</summary>
    public static IReadOnlyDictionary<string, Func<ModelRoot, Task>> All { get; } =
        (
            from assembly in TypeIndex.Assemblies
            from type in assembly.GetTypes()
            where type.Name.EndsWith("Samples")
            from method in type.GetMethods()
            where method.IsDefined(typeof(SampleAttribute))
            select (Address: $"{type.Name}/{method.Name}", Show: WayToShow(method))
        ).ToDictionary(static sample => sample.Address, static sample => sample.Show);

    /// <param name="root">None while a game begins.</param>
    /// <returns>Ends when all is there; none when there is no such sample.</returns>
    public static Task? Show(string address, ModelRoot? root) =>
        All.GetValueOrDefault(address)
            ?.Invoke(root ?? throw new InvalidOperationException("the game has no managers yet"));

    /// <summary>Those that ask the back end first take their time.</summary>
    private static Func<ModelRoot, Task> WayToShow(MethodInfo method)
    {
        if (method.ReturnType == typeof(Task))
            return method.CreateDelegate<Func<ModelRoot, Task>>();
        var show = method.CreateDelegate<Action<ModelRoot>>();
        return root =>
        {
            show(root);
            return Task.CompletedTask;
        };
    }
}
