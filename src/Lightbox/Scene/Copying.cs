using System.Collections;
using System.Collections.Concurrent;

namespace Lightbox;

/// <summary>How values of one type get into a copy: shared, pointed anew, or copied with what they hold.</summary>
internal sealed class Copying
{
    private static readonly ConcurrentDictionary<Type, Copying> Known = new();
    private static readonly Copying Shared = new(null);
    private static readonly Copying Pointed = new(static (value, cloner) => cloner.Counterpart((StageItem)value));

    private readonly Func<object, Cloner, object>? _copy;

    private Copying(Func<object, Cloner, object>? copy) => _copy = copy;

    public bool IsShared => _copy is null;

    public object? Copy(object? value, Cloner cloner) => value is null || _copy is null ? value : _copy(value, cloner);

    public static Copying Of(Type type) => Known.TryGetValue(type, out var known) ? known : Known[type] = Find(type);

    private static Copying Find(Type type)
    {
        if (type.IsPrimitive || type.IsEnum || type == typeof(string))
            return Shared;
        if (type.IsAssignableTo(typeof(StageItem)))
            return Pointed;
        // What such a field holds may be of any class: the value's own decides.
        if (type.IsInterface || type.IsAbstract || type == typeof(object))
            return new((value, cloner) => Of(value.GetType()).Copy(value, cloner)!);
        if (type.IsArray)
            return new(CopyArray);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return new(CopyList);
        if (Nullable.GetUnderlyingType(type) is { } plain)
            return Of(plain);
        return Settable.Of(type).Length == 0 ? Shared : new(CopyMembers);
    }

    private static object CopyArray(object value, Cloner cloner)
    {
        var copy = (Array)((Array)value).Clone();
        var each = Of(copy.GetType().GetElementType()!);
        if (!each.IsShared)
        {
            for (var i = 0; i < copy.Length; i++)
                copy.SetValue(each.Copy(copy.GetValue(i), cloner), i);
        }
        return copy;
    }

    private static object CopyList(object value, Cloner cloner)
    {
        var from = (IList)value;
        var copy = (IList)Activator.CreateInstance(value.GetType(), from.Count)!;
        var each = Of(value.GetType().GetGenericArguments()[0]);
        foreach (var item in from)
            copy.Add(each.Copy(item, cloner));
        return copy;
    }

    private static object CopyMembers(object value, Cloner cloner)
    {
        var copy = Activator.CreateInstance(value.GetType(), nonPublic: true)!;
        foreach (var member in Settable.Of(value.GetType()))
            member.Copy(value, copy, cloner);
        return copy;
    }
}
