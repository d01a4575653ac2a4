using System.Diagnostics.Tracing;
using System.Reflection;
using System.Reflection.Emit;

namespace Lexaloo.Bench;

/// <summary>Hears which methods its process uses, and writes the generic ones as the compiler that works ahead reads them.</summary>
internal sealed class MethodRecorder : EventListener
{
    private const EventKeywords CompiledNow = (EventKeywords)0x10;
    private const EventKeywords CompiledAhead = (EventKeywords)0x20_0000_0000;

    /// <summary>Stands for all classes, which share their code. It can't be written, so one of them does.</summary>
    private static readonly Type AnyClass = typeof(object).Assembly.GetType("System.__Canon")!;

    private readonly HashSet<(nint Method, string Type)> _used = [];
    private readonly Dictionary<string, Type?> _types = [];

    public void Write(string file)
    {
        Dispose();
        var assembly = new PersistedAssemblyBuilder(new AssemblyName("methods"), typeof(object).Assembly);
        var module = assembly.DefineDynamicModule("methods");
        var used = Define("Used");
        var code = used.GetILGenerator();
        foreach (var method in Used())
        {
            code.Emit(
                OpCodes.Ldtoken,
                method is ConstructorInfo constructor
                    ? module.GetMethodMetadataToken(constructor)
                    : module.GetMethodMetadataToken((MethodInfo)method)
            );
            code.Emit(OpCodes.Pop);
        }
        code.Emit(OpCodes.Ret);
        // The compiler looks for this name, and there for groups of methods, each with the assembly that has to be known.
        code = Define("AssemblyDictionary").GetILGenerator();
        code.Emit(OpCodes.Ldstr, typeof(object).Assembly.GetName().Name!);
        code.Emit(OpCodes.Ldtoken, used);
        code.Emit(OpCodes.Pop);
        code.Emit(OpCodes.Ret);
        module.CreateGlobalFunctions();
        assembly.Save(file);

        MethodBuilder Define(string name) =>
            module.DefineGlobalMethod(name, MethodAttributes.Public | MethodAttributes.Static, typeof(void), []);
    }

    protected override void OnEventSourceCreated(EventSource eventSource)
    {
        if (eventSource.Name == "Microsoft-Windows-DotNETRuntime")
            EnableEvents(eventSource, EventLevel.Verbose, CompiledNow | CompiledAhead);
    }

    protected override void OnEventWritten(EventWrittenEventArgs eventData)
    {
        if (eventData.EventName is not ("R2RGetEntryPoint" or "MethodLoadVerbose_V2"))
            return;
        lock (_used)
            _used.Add(((nint)(ulong)Get("MethodID"), (string)Get("MethodNamespace")));

        object Get(string name) => eventData.Payload![eventData.PayloadNames!.IndexOf(name)]!;
    }

    private MethodBase[] Used()
    {
        lock (_used)
            return [.. _used.Select(method => Find(method.Method, method.Type)).OfType<MethodBase>()];
    }

    /// <returns>None for what isn't generic, and for the little that can't be named.</returns>
    private MethodBase? Find(nint handle, string typeName)
    {
        try
        {
            if (Find(typeName) is not { } type)
                return null;
            var method = MethodBase.GetMethodFromHandle(RuntimeMethodHandle.FromIntPtr(handle), type.TypeHandle)!;
            if (!type.IsGenericType && !method.IsGenericMethod)
                return null;
            var found = (MethodBase)Name(type).GetMemberWithSameMetadataDefinitionAs(method);
            return found is MethodInfo { IsGenericMethodDefinition: true } open
                ? open.MakeGenericMethod(Name(open.GetGenericArguments(), method.GetGenericArguments()))
                : found;
        }
        catch (ArgumentException)
        {
            return null;
        }
    }

    /// <param name="name">As the runtime writes it, without assemblies.</param>
    private Type? Find(string name)
    {
        if (!_types.TryGetValue(name, out var type))
        {
            type = Type.GetType(
                name,
                null,
                static (_, open, _) =>
                    AppDomain
                        .CurrentDomain.GetAssemblies()
                        .Select(assembly => assembly.GetType(open))
                        .FirstOrDefault(static found => found is not null),
                throwOnError: false
            );
            _types.Add(name, type);
        }
        return type;
    }

    private static Type Name(Type type)
    {
        if (type.IsArray)
            return Name(type.GetElementType()!).MakeArrayType();
        if (!type.IsGenericType)
            return type;
        var open = type.GetGenericTypeDefinition();
        return open.MakeGenericType(Name(open.GetGenericArguments(), type.GetGenericArguments()));
    }

    private static Type[] Name(Type[] parameters, Type[] arguments) =>
        [
            .. arguments.Zip(parameters, static (argument, parameter) =>
                argument == AnyClass ? AnyOf(parameter) : Name(argument)
            ),
        ];

    private static Type AnyOf(Type parameter) =>
        parameter
            .GetGenericParameterConstraints()
            .FirstOrDefault(static constraint => constraint is { IsClass: true, ContainsGenericParameters: false })
        ?? typeof(object);
}
