using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Lexaloo.Common.Objects;

public static class ObjectExtensions
{
    private static readonly Func<object, object> CloneMethod = typeof(object)
        .GetMethod("MemberwiseClone", BindingFlags.Instance | BindingFlags.NonPublic)!
        .CreateDelegate<Func<object, object>>();

    // To look for them takes longer than to copy them.
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> FieldsToCopy = [];

    /// <summary>
    /// Copies a value with everything it refers to, by its fields. What was shared or went round in circles does so in
    /// the copy. Callbacks are left out, so that nobody listens to the copy. Keys of dictionaries and sets must be
    /// values: an object that only equals itself isn't found any more.
    /// </summary>
    [return: NotNullIfNotNull(nameof(original))]
    public static T? CustomDeepCopy<T>(this T? original) =>
        (T?)InternalCopy(original, new Dictionary<object, object>(ReferenceEqualityComparer.Instance));

    private static object? InternalCopy(object? original, Dictionary<object, object> copies)
    {
        if (original is null or Delegate)
            return null;
        var type = original.GetType();
        if (IsShared(type))
            return original;
        if (copies.TryGetValue(original, out var known))
            return known;

        var copy = CloneMethod(original);
        copies.Add(original, copy);
        if (copy is Array array)
            CopyElements(array, copies);
        foreach (var field in FieldsToCopy.GetOrAdd(type, FindFields))
            field.SetValue(copy, InternalCopy(field.GetValue(copy), copies));
        return copy;
    }

    /// <summary>Whether a value stands for itself, so that a copy has the same one.</summary>
    private static bool IsShared(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || type.IsAssignableTo(typeof(MemberInfo));

    private static void CopyElements(Array array, Dictionary<object, object> copies)
    {
        if (IsShared(array.GetType().GetElementType()!))
            return;
        var indices = new int[array.Rank];
        for (var element = 0; element < array.Length; element++)
        {
            var rest = element;
            for (var dimension = 0; dimension < indices.Length; dimension++)
            {
                (rest, var index) = Math.DivRem(rest, array.GetLength(dimension));
                indices[dimension] = array.GetLowerBound(dimension) + index;
            }
            array.SetValue(InternalCopy(array.GetValue(indices), copies), indices);
        }
    }

    private static FieldInfo[] FindFields(Type type)
    {
        const BindingFlags own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var fields = new List<FieldInfo>();
        for (var declaring = type; declaring is not null; declaring = declaring.BaseType)
            fields.AddRange(declaring.GetFields(own).Where(static field => !IsShared(field.FieldType)));
        return [.. fields];
    }
}
