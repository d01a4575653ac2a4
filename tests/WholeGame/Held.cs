using System.Reflection;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>What the game holds, and the shortest way there from one of its static fields.</summary>
internal sealed record Held(object Item, Held? By, string Member)
{
    private const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Dictionary<Type, FieldInfo[]> Fields = [];

    public override string ToString() => By is null ? Member : $"{By} > {Member} ({Item.GetType().Name})";

    /// <returns>The ways to screens and their parts that are gone. What they hold themselves is left out.</returns>
    public static IEnumerable<Held> FindGone()
    {
        var seen = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var next = new Queue<Held>();
        foreach (var field in AppDomain.CurrentDomain.GetAssemblies().SelectMany(FindStaticFields))
            Look(field.GetValue(null), null, $"{field.DeclaringType!.Name}.{field.Name}");
        while (next.TryDequeue(out var held))
        {
            if (IsGone(held.Item))
                yield return held;
            else if (held.Item is Array list)
                foreach (var item in list)
                    Look(item, held, "[]");
            else
                foreach (var field in FindFields(held.Item.GetType()))
                    Look(field.GetValue(held.Item), held, field.Name);
        }

        void Look(object? item, Held? by, string member)
        {
            if (item is not null and not MemberInfo && HoldsOthers(item.GetType()) && seen.Add(item))
                next.Enqueue(new(item, by, member));
        }
    }

    /// <summary>Templates are no part of the game.</summary>
    private static bool IsGone(object item) =>
        item
            is StageItem { IsDestroyed: true }
                and (SceneObject { IsTemplate: false } or Component { Object.IsTemplate: false });

    private static IEnumerable<FieldInfo> FindStaticFields(Assembly assembly) =>
        from type in assembly.IsDynamic ? [] : assembly.GetTypes()
        where type.Namespace?.Split('.')[0] is "Lexaloo" or "Lightbox" or "Brisko" && !type.ContainsGenericParameters
        from field in type.GetFields(BindingFlags.Static | Own)
        where !field.IsLiteral && HoldsOthers(field.FieldType)
        select field;

    private static FieldInfo[] FindFields(Type type)
    {
        // One that has more of its kind asks for itself.
        if (Fields.TryAdd(type, []))
            Fields[type] =
            [
                .. type.GetFields(BindingFlags.Instance | Own).Where(static field => HoldsOthers(field.FieldType)),
                .. type.BaseType is { } parent ? FindFields(parent) : [],
            ];
        return Fields[type];
    }

    private static bool HoldsOthers(Type type) =>
        !type.IsPrimitive
        && !type.IsEnum
        && !type.IsPointer
        && !type.IsFunctionPointer
        && type != typeof(string)
        && (!type.IsArray || HoldsOthers(type.GetElementType()!))
        && (!type.IsValueType || FindFields(type).Length > 0);
}
