using System.Collections;
using System.IO.Enumeration;
using System.Reflection;
using Brisko.EventBus;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>Where a manager can keep something of a player: a field, a value that others follow, or a collection.</summary>
internal sealed class ManagerField
{
    private const BindingFlags Own =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>What is asked, heard or open ends by itself.</summary>
    private static readonly Type[] Passing =
    [
        typeof(Task),
        typeof(TaskCompletionSource),
        typeof(Delegate),
        typeof(DialogController),
        typeof(EventHandle<>),
    ];

    private readonly object _owner;
    private readonly FieldInfo _field;

    /// <summary>Whether it is a collection that had something before anybody played, which holds for everybody.</summary>
    private readonly bool _isFilled;

    private object? _left;

    private ManagerField(InjectableBase manager, FieldInfo field)
    {
        Name = $"{manager.Name}.{field.Name.TrimStart('<').Split('>')[0]}";
        (_owner, _field) = (manager, field);
        if (field.IsInitOnly && FindValue(field.FieldType) is { } value)
            (_owner, _field) = (field.GetValue(manager)!, value);
        _isFilled = Content.Any();
    }

    public string Name { get; }

    public bool HasWhatWasLeft =>
        _left is not null && (_field.IsInitOnly ? Content.Any(IsLeft) : IsLeft(_field.GetValue(_owner)));

    private IEnumerable<object?> Content =>
        !_field.IsInitOnly ? []
        : _field.GetValue(_owner) is IDictionary pairs ? pairs.Keys.Cast<object?>().Concat(pairs.Values.Cast<object?>())
        : _field.GetValue(_owner) is IEnumerable all ? all.Cast<object?>()
        : [];

    /// <summary>Without the parameters of a constructor, which are fields too.</summary>
    public static IEnumerable<ManagerField> Of(InjectableBase manager) =>
        manager
            .GetType()
            .GetFields(Own)
            .Where(static field => !field.Name.EndsWith(">P") && !Passing.Any(kind => Is(field.FieldType, kind)))
            .Select(field => new ManagerField(manager, field));

    /// <param name="pattern">May have stars.</param>
    public bool IsNamed(string pattern) => FileSystemName.MatchesSimpleExpression(pattern, Name, ignoreCase: false);

    /// <summary>Something that a player who comes later can't have himself, or else what playing has brought.</summary>
    public void LeaveSomething()
    {
        if (!_field.IsInitOnly)
        {
            _left = Another(_field.FieldType, _field.GetValue(_owner));
            _field.SetValue(_owner, _left);
            return;
        }
        if (_isFilled || _field.GetValue(_owner) is not IEnumerable collection)
            return;
        var add = collection.GetType().GetMethod("Add");
        var values = add?.GetParameters().Select(static value => Another(value.ParameterType, null)).ToArray()
            ?? [null];
        _left = values.Contains(null) ? Content.LastOrDefault() : values[0];
        if (_left is not null && !Content.Any(IsLeft))
            add!.Invoke(collection, values);
    }

    private static bool Is(Type type, Type kind) =>
        type.IsAssignableTo(kind) || type.IsGenericType && type.GetGenericTypeDefinition() == kind;

    private static FieldInfo? FindValue(Type? type) =>
        type is null ? null
        : Is(type, typeof(Observable<>)) ? type.GetField("_value", Own)
        : FindValue(type.BaseType);

    /// <summary>Another object may be alike.</summary>
    private bool IsLeft(object? found) =>
        _left is string or ValueType ? _left.Equals(found) : ReferenceEquals(_left, found);

    /// <returns>The same object if there is one, as managers couldn't work with one that is made up.</returns>
    private static object? Another(Type type, object? value)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
            return "left behind";
        if (!type.IsValueType)
            return value ?? (type.IsAbstract ? null : type.GetConstructor([])?.Invoke([]));
        if (type == typeof(bool))
            return value is not true;
        if (type.IsEnum)
            return Enum.GetValues(type).Cast<object>().Last(other => !other.Equals(value));
        if (type.IsPrimitive)
            return Convert.ChangeType(Equals(value, Convert.ChangeType(1, type)) ? 2 : 1, type);
        var made = Activator.CreateInstance(type)!;
        foreach (var part in type.GetFields(Own).Where(static part => part.FieldType.IsValueType))
            part.SetValue(made, Another(part.FieldType, null));
        return made;
    }
}
