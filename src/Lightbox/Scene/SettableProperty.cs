/*
 * Binds a marked property's getter and setter to delegates once, so that later reads, writes and
 * copies need no reflection. The factory at the end closes the generic class over types known only
 * at run time.
 */
using System.Reflection;

namespace Lightbox;

/// <summary>Reads and writes by typed delegates, so that copying a number allocates nothing.</summary>
internal sealed class SettableProperty<TOwner, TValue>(PropertyInfo property) : Settable(property, typeof(TValue))
    where TOwner : class
{
    /// <summary>
    /// True lets private accessors count too.
    /// </summary>
    private readonly Func<TOwner, TValue> _get = property.GetGetMethod(true)!.CreateDelegate<Func<TOwner, TValue>>();
    private readonly Action<TOwner, TValue> _set = property
        .GetSetMethod(true)!
        .CreateDelegate<Action<TOwner, TValue>>();

    /// <summary>
    /// Looked up at the first copy, since TValue may lead back to the class whose members are still
    /// being gathered.
    /// </summary>
    private Copying HowToCopy => field ??= Copying.Of(typeof(TValue));

    public override object? Read(object owner) => _get((TOwner)owner);

    /// <summary>
    /// Null throws here if TValue is a value type that isn't nullable.
    /// </summary>
    public override void Write(object owner, object? value) => _set((TOwner)owner, (TValue)value!);

    public override void Copy(object from, object to, Cloner cloner)
    {
        var value = _get((TOwner)from);
        // A shared value goes across as it is; the other way passes through object, which boxes
        // value types.
        _set((TOwner)to, HowToCopy.IsShared ? value : (TValue)HowToCopy.Copy(value, cloner)!);
    }
}

internal static class SettableProperty
{
    /// <summary>
    /// Structs are refused because TOwner must be a class: their accessors take the owner by
    /// reference, which these delegates don't.
    /// </summary>
    public static Settable Of(PropertyInfo property) =>
        property.DeclaringType!.IsValueType
            ? throw new InvalidOperationException($"[Set] {property.DeclaringType.Name}.{property.Name}: mark fields.")
            : (Settable)
                Activator.CreateInstance(
                    typeof(SettableProperty<,>).MakeGenericType(property.DeclaringType, property.PropertyType),
                    property
                )!;
}
