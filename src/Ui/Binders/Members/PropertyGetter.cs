/*
 * Wraps a property's getter in a delegate, so that reflection is needed only once, in Of, and not
 * at each read. Callers that know the type use ReadValue; Read goes through it and boxes value
 * types.
 */
using System.Reflection;

namespace Lexaloo.Ui;

/// <summary>Reads a property by a typed delegate.</summary>
public abstract class PropertyGetter
{
    public abstract object? Read(object owner);

    /// <summary>
    /// The property must have a getter. The owner type is the declaring class, so the getter of an
    /// inherited property fits the delegate.
    /// </summary>
    internal static PropertyGetter Of(PropertyInfo property) =>
        (PropertyGetter)
            Activator.CreateInstance(
                typeof(PropertyGetter<,>).MakeGenericType(property.DeclaringType!, property.PropertyType),
                property.GetMethod
            )!;
}

/// <summary>Gives values of its type without boxing them.</summary>
public abstract class PropertyGetter<TValue> : PropertyGetter
{
    public abstract TValue ReadValue(object owner);

    public sealed override object? Read(object owner) => ReadValue(owner);
}

internal sealed class PropertyGetter<TOwner, TValue>(MethodInfo getter) : PropertyGetter<TValue>
{
    /// <summary>
    /// A static getter takes no owner, so it is wrapped in a delegate that ignores the one passed.
    /// </summary>
    private readonly Func<TOwner, TValue> _get = getter.IsStatic
        ? Static(getter.CreateDelegate<Func<TValue>>())
        : getter.CreateDelegate<Func<TOwner, TValue>>();

    public override TValue ReadValue(object owner) => _get((TOwner)owner);

    private static Func<TOwner, TValue> Static(Func<TValue> get) => _ => get();
}
