using System.Reflection;
using System.Runtime.CompilerServices;
using Lexaloo.App;
using Lexaloo.Common.Json;

namespace Lexaloo.Client;

/// <summary>
/// Two thirds of a start go by while code is compiled the first time that it is called. What each start calls is compiled
/// by other threads, while the loading screen comes up.
/// </summary>
internal static class EarlyCompiler
{
    private const int Threads = 3;

    private const BindingFlags Own =
        BindingFlags.Instance
        | BindingFlags.Static
        | BindingFlags.Public
        | BindingFlags.NonPublic
        | BindingFlags.DeclaredOnly;

    private static int _hasBegun;

    public static void Begin(ManagerTable managers)
    {
        if (Interlocked.Exchange(ref _hasBegun, 1) == 1)
            return;
        StoredTypes.LearnAside(managers.StoredModels);
#pragma warning disable RS0030 // Nobody waits for it: what isn't compiled yet is compiled when it is called.
        Task.Run(() =>
            Parallel.ForEach(managers.All, new ParallelOptions { MaxDegreeOfParallelism = Threads }, Compile)
        );
#pragma warning restore RS0030
    }

    private static void Compile(Type type)
    {
        if (type.ContainsGenericParameters)
            return;
        foreach (var method in type.GetConstructors(Own).Concat<MethodBase>(type.GetMethods(Own)))
            if (!method.IsAbstract && !method.ContainsGenericParameters)
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
        // Lambdas, and the steps of asynchronous methods.
        foreach (var part in type.GetNestedTypes(BindingFlags.NonPublic))
            Compile(part);
    }
}
