using System.Reflection;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>All methods marked as samples.</summary>
public static class SampleIndex
{
    /// <summary>By their addresses, such as DialogSamples/Error.</summary>
    public static IReadOnlyDictionary<string, Func<ModelRoot, Task>> All { get; } =
        TypeIndex
            .Assemblies.SelectMany(MethodsIn)
            .ToDictionary(static method => AddressOf(method), static method => WayToShow(method));

    /// <param name="root">None while a game begins.</param>
    /// <returns>Ends when all is there; none when there is no such sample.</returns>
    public static Task? Show(string address, ModelRoot? root) =>
        All.GetValueOrDefault(address)
            ?.Invoke(root ?? throw new InvalidOperationException("the game has no managers yet"));

    private static IEnumerable<MethodInfo> MethodsIn(Assembly project) =>
        from type in project.GetTypes()
        where type.Name.EndsWith("Samples", StringComparison.Ordinal)
        from method in type.GetMethods()
        where method.IsDefined(typeof(SampleAttribute))
        select method;

    private static string AddressOf(MethodInfo method) => $"{method.DeclaringType!.Name}/{method.Name}";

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
