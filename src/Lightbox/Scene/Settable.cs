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

    private static Settable[] Find(Type type) =>
        [
            .. type.BaseType is { } parent && parent != typeof(object) ? Of(parent) : [],
            .. SetMembers
                .Of(type)
                .Select(member =>
                    member switch
                    {
                        FieldInfo field => new SettableField(field),
                        PropertyInfo { CanRead: true, CanWrite: true } property => SettableProperty.Of(property),
                        _ => throw new InvalidOperationException($"[Set] {type.Name}.{member.Name} can't be written."),
                    }
                ),
        ];
}
