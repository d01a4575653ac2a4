/*
 * Finds the names in two ways. Of walks a living binder: it reads the settings that
 * FindNamingSettings picked and cached for its type, and follows their values into lists and
 * nested records. NamesIn looks at a single template field instead, and there the names of marked
 * functions count as well.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>What the settings of a binder name in its view model.</summary>
internal static class BoundProperties
{
    // Each cell of a list has binders of its own, and only a few settings of a class name anything.
    private static readonly ConcurrentDictionary<Type, PropertyInfo[]> NamingSettings = [];

    /// <summary>The properties that a binder reads.</summary>
    public static string[] Of(UIBinderBase binder)
    {
        // Names come in the order of the settings, and one that two settings share is listed
        // twice.
        var names = new List<string>();
        Collect(binder, names);
        return [.. names];
    }

    public static BindablePropertyAttribute? MarkOf(TemplateField field) =>
        field.Member.GetCustomAttribute<BindablePropertyAttribute>();

    public static IEnumerable<string> NamesIn(TemplateField field)
    {
        // Plain text counts only with the mark, since nothing else tells a name from any other
        // text.
        IEnumerable<string> names = field.Value switch
        {
            PropertyIndexPair pair => [pair.PropertyName],
            IEnumerable<PropertyIndexPair> pairs => pairs.Select(static pair => pair.PropertyName),
            string name when MarkOf(field) is not null => [name],
            IEnumerable<string> several when MarkOf(field) is not null => several,
            _ => [],
        };
        return names.Where(static name => !string.IsNullOrEmpty(name));
    }

    private static void Collect(object owner, List<string> names)
    {
        foreach (var setting in NamingSettings.GetOrAdd(owner.GetType(), FindNamingSettings))
            CollectFrom(setting.GetValue(owner), names);
    }

    private static void CollectFrom(object? value, List<string> names)
    {
        // The order matters: a string is itself enumerable and must not be taken apart into
        // characters. A list with the pairs "Score" and "" adds only "Score".
        if (value is PropertyIndexPair pair)
            CollectFrom(pair.PropertyName, names);
        else if (value is string { Length: > 0 } name)
            names.Add(name);
        else if (value is IEnumerable and not string)
            foreach (var one in (IEnumerable)value)
                CollectFrom(one, names);
        else if (value is not (null or string))
            Collect(value, names);
    }

    /// <summary>
    /// The parent's settings come first, from its own cache entry, so classes with the same parent
    /// share that search.
    /// </summary>
    private static PropertyInfo[] FindNamingSettings(Type type) =>
        [
            .. type.BaseType is { } parent ? NamingSettings.GetOrAdd(parent, FindNamingSettings) : [],
            .. SetMembers.Of(type).OfType<PropertyInfo>().Where(MayName),
        ];

    private static bool MayName(PropertyInfo setting)
    {
        // An array is judged by its elements: PropertyIndexPair[] counts like a single
        // PropertyIndexPair.
        var type = setting.PropertyType.GetElementType() ?? setting.PropertyType;
        // A mark decides alone, whatever the setting's type.
        if (setting.GetCustomAttribute<BindablePropertyAttribute>() is { } mark)
            return mark.Type != BindableMember.Function;
        // Stage items and delegates are ruled out before the search goes deeper, so it doesn't
        // wander into other objects of the stage.
        return type == typeof(PropertyIndexPair)
            // A record of settings may hold some.
            || type.IsClass
                && type != typeof(string)
                && !type.IsAssignableTo(typeof(StageItem))
                && !type.IsAssignableTo(typeof(Delegate))
                && NamingSettings.GetOrAdd(type, FindNamingSettings).Length > 0;
    }
}
