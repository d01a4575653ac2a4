/*
 * Turns each element below a file's root into an object of the class with that name, by
 * reflection. Read yields the rows one at a time; ReadObject sets properties from attributes
 * through RowValue, and calls ReadInner for nested elements, which calls ReadObject again. Faults
 * go to the report callback and reading continues with the next piece. Strings are also noted in
 * Written with their row and place, so that what they name can be checked once all rows are known.
 */
using System.Reflection;
using System.Xml;
using System.Xml.Linq;
using Brisko.ProtoDB.Expressions;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>Reads files of rows: elements named like their classes, whose attributes are the fields.</summary>
internal sealed class RowReader(IEnumerable<Type> recordTypes, Action<PackProblem> report)
{
    /// <summary>
    /// Elements are matched by the class name without its namespace, so two classes with the same
    /// short name would make ToDictionary throw.
    /// </summary>
    private readonly Dictionary<string, Type> _classes = recordTypes
        .Where(IsRead)
        .Concat([typeof(ListEntry), typeof(Product), typeof(Package), typeof(Box), .. BackendRows.Classes])
        .ToDictionary(static type => type.Name);

    /// <summary>What was written in fields, of all rows that were read.</summary>
    public List<WrittenValue> Written { get; } = [];

    /// <summary>The rows of a file in their order, as records, experiments and entries of lists.</summary>
    public IEnumerable<(object Row, Place Place)> Read(string file)
    {
        // Declared outside the try because C# allows no yield return in a try block that has a
        // catch.
        XElement root;
        try
        {
            root = XDocument.Load(file, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException error)
        {
            report(new PackProblem(file, error.LineNumber, error.Message));
            yield break;
        }
        foreach (var element in root.Elements())
        {
            var place = Place.Of(file, element);
            // Handled apart, since its attributes are names of variables and not properties of a
            // class.
            if (element.Name.LocalName == nameof(Experiment))
                yield return (ReadExperiment(element, place), place);
            else if (_classes.TryGetValue(element.Name.LocalName, out var type))
                yield return (ReadObject(type, element, file), place);
            else
                report(place.Say($"there is no class of rows called {element.Name}"));
        }
    }

    /// <summary>The name of a field in rows.</summary>
    public static string NameOf(PropertyInfo field) => char.ToLowerInvariant(field.Name[0]) + field.Name[1..];

    /// <summary>
    /// Compares with the lower-case first letter and is case-sensitive: "barIcon" finds BarIcon,
    /// while "BarIcon" finds nothing.
    /// </summary>
    public static PropertyInfo? FindField(Type type, string name) =>
        FieldsOf(type).FirstOrDefault(field => NameOf(field) == name);

    private static IEnumerable<PropertyInfo> FieldsOf(Type type) =>
        type.GetProperties().Where(static field => field.CanWrite && IsRead(field));

    private static bool IsRead(MemberInfo member) => !member.IsDefined(typeof(StoredOnlyAttribute));

    // Variables are attributes, or elements where they are long.
    private Experiment ReadExperiment(XElement element, Place place)
    {
        var variables = new Dictionary<string, string>();
        foreach (var attribute in element.Attributes().Where(static one => one.Name != "id"))
            variables[attribute.Name.LocalName] = attribute.Value;
        foreach (var inner in element.Elements())
        {
            // A name already used by an attribute or an earlier element keeps its first value.
            if (!variables.TryAdd(inner.Name.LocalName, inner.Value.Trim()))
                report(place.Say($"{inner.Name} is there twice"));
        }
        return new Experiment(element.Attribute("id")?.Value ?? "", variables);
    }

    private object ReadObject(Type type, XElement element, string file)
    {
        // Requires a public constructor without parameters. Fields that aren't written, or can't
        // be read, keep the defaults it sets.
        var row = Activator.CreateInstance(type)!;
        foreach (var attribute in element.Attributes())
        {
            var place = Place.Of(file, attribute);
            if (FindField(type, attribute.Name.LocalName) is not { } field)
            {
                var known = string.Join(", ", FieldsOf(type).Select(NameOf));
                report(place.Say($"a {type.Name} has no {attribute.Name}, but {known}"));
            }
            else if (RowValue.Read(field.PropertyType, attribute.Value) is not { } value)
            {
                report(place.Say($"{attribute.Name} is {RowValue.Explain(field.PropertyType)}"));
            }
            else
            {
                field.SetValue(row, value);
                // A list gives one entry for each word, a string gives one, and values of other
                // types give none.
                foreach (var text in value as string[] ?? (value is string one ? [one] : []))
                    Written.Add(new WrittenValue(field, row, text, place));
            }
        }
        foreach (var inner in element.Elements())
            ReadInner(row, inner, file);
        return row;
    }

    /// <summary>Reads an element that holds an object, or one object after the other.</summary>
    private void ReadInner(object row, XElement element, string file)
    {
        var name = element.Name.LocalName;
        // Elements use the property's exact name, as in C#, unlike attributes. Types that fit in
        // an attribute are refused here.
        if (row.GetType().GetProperty(name) is not { PropertyType: var type } field || IsWrittenAsText(type))
        {
            report(Place.Of(file, element).Say($"a {row.GetType().Name} holds no element {name}"));
            return;
        }
        if (!type.IsArray)
        {
            field.SetValue(row, ReadObject(type, element, file));
            return;
        }
        // The names of the items aren't looked at; the array's type decides their class. They are
        // copied into an array of that type because the property wouldn't accept an object[].
        var items = element.Elements().Select(item => ReadObject(type.GetElementType()!, item, file)).ToArray();
        var array = Array.CreateInstance(type.GetElementType()!, items.Length);
        items.CopyTo(array, 0);
        field.SetValue(row, array);
    }

    /// <summary>
    /// Variant is the one value type that is written as elements; an array is judged by its items.
    /// </summary>
    private static bool IsWrittenAsText(Type type) =>
        type.IsArray
            ? IsWrittenAsText(type.GetElementType()!)
            : type == typeof(string) || type.IsValueType && type != typeof(Variant);
}
