/*
 * Reads view model properties and calls view model functions by name on behalf of binders. A read
 * finds its getter through FindGetter; GetPropertyValue then indexes the result, unwraps it from
 * its observable and converts it to the wanted type. What fails there is logged and ends as the
 * type's default, so a wrong name in a view doesn't stop a binder. A call is checked for host,
 * name and argument types first and dropped with a log entry if a check fails, but what the called
 * function throws goes on to the caller.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Reads properties of the view model and calls its functions by their names. What can't be read is logged, and gives the
/// default of its type.
/// </summary>
public abstract partial class UIBinderBase
{
    /// <summary>What the property gives, be it an observable or a list.</summary>
    protected object? Invoke(ViewModelBase? hostViewModel, string stateProperty) =>
        FindGetter(hostViewModel, stateProperty)?.Read(hostViewModel!);

    protected T? GetPropertyValue<T>(PropertyIndexPair property) =>
        GetPropertyValue<T>(property.PropertyName, property.Index);

    /// <summary>The value of an observable, one element of a list if an index says so, made to fit the type.</summary>
    protected T? GetPropertyValue<T>(string bindProperty, int bindIndex = -1)
    {
        // Declared outside the try so that the log below can name the type that was read; it is
        // still null if the reading itself failed.
        object? value = null;
        try
        {
            // FindGetter has logged the reason already. It gives a getter only where there is a
            // host, hence the ! below.
            if (FindGetter(HostViewModel, bindProperty) is not { } getter)
                return default;
            // A plain value is neither a list nor an observable.
            if (typeof(T).IsValueType && getter is PropertyGetter<T> same)
                return same.ReadValue(HostViewModel!);
            value = getter.Read(HostViewModel!);
            // The order matters: a dictionary is itself enumerable, so it is taken whole before an
            // index can apply. A list is indexed directly, while an observable that holds a list
            // is unwrapped first, so that index 2 means the third element of its value.
            return value switch
            {
                IDictionary<string, object?> => ConvertToType<T>(value),
                _ when CanIndexAsArray(value, bindIndex) => GetArrayValueAtIndex<T>((IEnumerable)value!, bindIndex),
                Observable<T> observable => observable.Value,
                _ => TakeFrom<T>(ViewModelCacheManager.Unwrap(value), bindIndex),
            };
        }
        catch (Exception error)
        {
            Log<UIBinderBase>.ErrorParams(
                error,
                "GetPropertyValue could not get property value, bindProperty={0}, type={1}, requestedType={2}, gameObject={3}",
                bindProperty,
                value?.GetType(),
                typeof(T),
                TraceSource
            );
            return default;
        }
    }

    /// <summary>
    /// The given default stands only for a missing name. A named property that can't be read gives
    /// the default of T instead.
    /// </summary>
    protected T? GetPropertyValueOrDefault<T>(string propertyName, T? defaultValue) =>
        string.IsNullOrEmpty(propertyName) ? defaultValue : GetPropertyValue<T>(propertyName);

    /// <summary>
    /// Keeps the count and order of the pairs: one without a name leaves null in its place, so
    /// later values don't shift.
    /// </summary>
    protected object?[] GetBindPropertyValues(IReadOnlyList<PropertyIndexPair> bindProperties)
    {
        var values = new object?[bindProperties.Count];
        for (var i = 0; i < values.Length; i++)
        {
            if (string.IsNullOrEmpty(bindProperties[i].PropertyName))
                Log<UIBinderBase>.Error(
                    "GetBindPropertyValues encountered invalid bind property name on gameObject={0} at index={1}",
                    TraceSource,
                    i
                );
            else
                values[i] = GetPropertyValue<object>(bindProperties[i]);
        }
        return values;
    }

    /// <summary>
    /// An empty name means that no function is wanted and passes in silence, where InvokeFunction
    /// would log an error.
    /// </summary>
    protected void SafeInvokeFunction(string functionName, params object?[] parameters)
    {
        if (!string.IsNullOrEmpty(functionName))
            InvokeFunction(HostViewModel, functionName, parameters);
    }

    /// <summary>The arguments must be of the very types that the function declares.</summary>
    protected void InvokeFunction(ViewModelBase? hostViewModel, string functionName, params object?[] parameters)
    {
        if (hostViewModel.OrNull() is not { } host || string.IsNullOrEmpty(functionName))
        {
            Log<UIBinderBase>.Error(
                "InvokeFunction called with invalid parameters, hostViewModel={0}, functionName={1}, gameObject={2}",
                hostViewModel,
                functionName,
                TraceSource
            );
            return;
        }
        if (ViewModelCacheManager.GetFunctionInfo(host, functionName) is not { } function)
        {
            Log<UIBinderBase>.Error(
                "InvokeFunction could not find method on host view model, hostViewModel={0}, functionName={1}, gameObject={2}",
                host.GetType().Name,
                functionName,
                TraceSource
            );
            return;
        }
        // DoNotWrapExceptions lets an exception of the function come out as itself, not inside a
        // TargetInvocationException.
        if (Fits(function.GetParameters(), parameters))
            function.Invoke(host, BindingFlags.DoNotWrapExceptions, binder: null, parameters, culture: null);
    }

    /// <summary>A list of any kind, but not a text, and an index that means one element of it.</summary>
    protected static bool CanIndexAsArray(object? obj, int index) => index >= 0 && obj is IEnumerable and not string;

    /// <summary>
    /// Compares exact types, without widening or inheritance: an int is refused for a long, and a
    /// derived object for its base class. Null passes for a reference type or a Nullable. The first
    /// mismatch is logged and ends the check.
    /// </summary>
    private static bool Fits(ParameterInfo[] declared, object?[] given)
    {
        if (declared.Length != given.Length)
        {
            Log<UIBinderBase>.Error("Parameter length mismatch. Expected {0}, got {1}.", declared.Length, given.Length);
            return false;
        }
        for (var i = 0; i < given.Length; i++)
        {
            var type = declared[i].ParameterType;
            if (
                given[i] is null
                    ? !type.IsValueType || Nullable.GetUnderlyingType(type) is not null
                    : given[i]!.GetType() == type
            )
                continue;
            Log<UIBinderBase>.Error(
                "Parameter type mismatch. Expected {0}, got {1}.",
                type.FullName,
                given[i]?.GetType().FullName
            );
            return false;
        }
        return true;
    }

    private PropertyGetter? FindGetter(ViewModelBase? hostViewModel, string stateProperty)
    {
        if (hostViewModel.OrNull() is not { } host || string.IsNullOrEmpty(stateProperty))
        {
            Log<UIBinderBase>.Error(
                "Invoke called with invalid parameters, hostViewModel={0}, stateProperty={1}, gameObject={2}",
                hostViewModel,
                stateProperty,
                TraceSource
            );
            return null;
        }
        if (ViewModelCacheManager.GetPropertyInfo(host, stateProperty) is { } getter)
            return getter;
        Log<UIBinderBase>.Error(
            "Invoke could not find method on view model, stateProperty={0}, hostViewModel={1}, gameObject={2}",
            stateProperty,
            host.GetType().Name,
            TraceSource
        );
        return null;
    }

    private T? TakeFrom<T>(object? value, int index) =>
        CanIndexAsArray(value, index) ? GetArrayValueAtIndex<T>((IEnumerable)value!, index) : ConvertToType<T>(value);

    private T? GetArrayValueAtIndex<T>(IEnumerable sequence, int index)
    {
        // Only a sequence that isn't an IList is copied, to get a count and an index.
        var list = sequence as IList ?? sequence.Cast<object?>().ToArray();
        if (index < list.Count)
            return ConvertToType<T>(list[index]);
        // The first of none is nothing; a later one is a mistake.
        if (index == 0)
            return default;
        // GetPropertyValue catches and logs this, then gives the default. With two elements, index
        // 2 ends here.
        throw new ArgumentOutOfRangeException(
            $"GetArrayValueAtIndex called with out of bounds index, objectType={sequence.GetType()}, "
                + $"requestedType={typeof(T)}, length={list.Count}, index={index}, gameObject={TraceSource}"
        );
    }

    /// <summary>
    /// A value that is a T already passes as it is; others go through Convert, which throws where
    /// it knows no conversion. Convert can't aim at a Nullable, so for int? the aim is int, and a
    /// double of 3.0 becomes 3. Texts are read by the current culture.
    /// </summary>
    private static T? ConvertToType<T>(object? value) =>
        value switch
        {
            null => default,
            T same => same,
            _ => (T)
                Convert.ChangeType(
                    value,
                    Nullable.GetUnderlyingType(typeof(T)) ?? typeof(T),
                    CultureInfo.CurrentCulture
                ),
        };
}
