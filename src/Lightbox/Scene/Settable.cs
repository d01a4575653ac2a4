using System.Collections.Concurrent;
using System.Reflection;

namespace Lightbox;

/// <summary>One member marked with <see cref="SetAttribute"/>, ready to be read and written.</summary>
internal abstract class Settable(MemberInfo member, Type type)
{
    private static readonly ConcurrentDictionary<Type, Settable[]> Known = new();

    public string Name => member.Name;
    public MemberInfo Member => member;
    public Type Type => type;

    public abstract object? Read(object owner);
    public abstract void Write(object owner, object? value);

    /// <summary>Gives one owner the value of another, with what it refers to inside a copied tree replaced.</summary>
    public abstract void Copy(object from, object to, Cloner cloner);

    /// <summary>All of a class and its bases, the bases' members first.</summary>
    public static Settable[] Of(Type type) => Known.GetOrAdd(type, Find);

    private static Settable[] Find(Type type)
    {
        const BindingFlags Own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var found = new List<Settable>();
        if (type.BaseType is { } parent && parent != typeof(object))
            found.AddRange(Of(parent));
        // To ask for all members would make an object for each method, too, and keep it.
        foreach (var member in type.GetProperties(Own).Concat<MemberInfo>(type.GetFields(Own)))
        {
            if (!member.IsDefined(typeof(SetAttribute), inherit: false))
                continue;
            found.Add(
                member switch
                {
                    FieldInfo field => new SettableField(field),
                    PropertyInfo { CanRead: true, CanWrite: true } property => SettableProperty.Of(property),
                    _ => throw new InvalidOperationException($"[Set] {type.Name}.{member.Name} can't be written."),
                }
            );
        }
        return [.. found];
    }
}
