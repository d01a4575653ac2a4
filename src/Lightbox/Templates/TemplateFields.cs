/*
 * Sets the fields of an object from the attributes and child elements of an XML element. Fill
 * looks up the field for each name; SetText takes attributes and FillFrom elements, and both come
 * down to ReadText for single values and ToList for lists. ReadRecord makes the records inside and
 * calls Fill for them, so that they can be nested. Mistakes go to the report and reading goes on:
 * a null on the way back means that there is nothing to write, and the field keeps what it had.
 */
using System.Collections;
using System.Xml.Linq;

namespace Lightbox.Templates;

/// <summary>Fills the fields of one component, and of the records in them, from an element.</summary>
internal sealed class TemplateFields(
    SceneObject? owner,
    TemplateScope scope,
    ITemplateReferences references,
    TemplateReport report
)
{
    public void Fill(XElement element, object target)
    {
        // Compared with the count at the end, to see whether this element or a record within it
        // added a problem.
        var problems = report.Problems.Count;
        foreach (var attribute in element.Attributes())
        {
            var name = attribute.Name.LocalName;
            // On a Set these two choose what is edited and aren't fields. The pattern binds more
            // tightly than the and, so both words are skipped on a Set only.
            if (element.Name.LocalName == "Set" && name is "path" or "component")
                continue;
            // A field called enabled wins over the component's own switch. For the switch,
            // unreadable text is reported and then counts as true, since null is not false.
            if (Find(target, name) is { } member)
                SetText(member, target, attribute);
            else if (target is Component component && name.Equals("enabled", StringComparison.OrdinalIgnoreCase))
                component.Enabled = ReadText(typeof(bool), attribute.Value, attribute) is not false;
            else
                ReportUnknown(attribute, name, target);
        }
        // Elements come after attributes, so that where both name one field, a readable element
        // has the last word.
        foreach (var child in element.Elements())
            FillFrom(child, target);
        // What has mistakes in it can't be judged as a whole.
        if (report.Problems.Count == problems && target is IRecord record && record.Complete() is { } problem)
            report.Add(element, problem);
    }

    // A name that is written just so comes before those that differ in capitals, and a class's own before its base's.
    private static Settable? Find(object target, string name)
    {
        // The last match in the loop wins, but an exact one gives way only to another exact one.
        // With fields Speed and speed, the name speed takes the second, wherever it stands.
        Settable? found = null;
        foreach (var member in Settable.Of(target.GetType()))
        {
            if (
                member.Name == name
                || found?.Name != name && member.Name.Equals(name, StringComparison.OrdinalIgnoreCase)
            )
                found = member;
        }
        return found;
    }

    // An element is named after a field, or after one entry of the list that takes it: Call goes into Calls.
    private void FillFrom(XElement child, object target)
    {
        var name = child.Name.LocalName;
        // The name as written is tried before the one with an s, so a field Call would hide a list
        // Calls.
        if (Find(target, name) is { } member)
        {
            var value = EntryType(member.Type) is { } entry
                ? ReadList(member.Type, entry, child)
                : ReadRecord(member.Type, child);
            if (value is not null)
                member.Write(target, value);
        }
        else if (Find(target, name + "s") is { } list && EntryType(list.Type) is { } entry)
        {
            // All entries are read with the first of them, so that filling twice doesn't double them.
            if (!child.ElementsBeforeSelf(child.Name).Any())
                list.Write(target, ToList(list.Type, entry, child.Parent!.Elements(child.Name)));
        }
        else
        {
            ReportUnknown(child, name, target);
        }
    }

    /// <summary>
    /// Null means that the type is no list. Arrays and List itself count, but not list interfaces
    /// or classes derived from List.
    /// </summary>
    private static Type? EntryType(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
        : null;

    private object? ReadList(Type type, Type entry, XElement element)
    {
        // An empty element gives an empty list, which replaces a default. Text without child
        // elements is split into words instead.
        if (element.HasElements || element.Value.Trim() == "")
            return ToList(type, entry, element.Elements());
        return ReadWords(type, entry, element.Value, element);
    }

    private object ToList(Type type, Type entry, IEnumerable<XElement> elements) =>
        ToList(type, entry, elements.Select(element => ReadRecord(entry, element)).ToArray());

    /// <summary>
    /// A value type can't hold null, so failed entries are dropped: the words 1, x and 3 give a
    /// list of two ints. For classes null stays in its place, and later entries keep their index.
    /// </summary>
    private static object ToList(Type type, Type entry, object?[] values)
    {
        // What couldn't be read was reported.
        if (entry.IsValueType)
            values = Array.FindAll(values, static value => value is not null);
        IList list = type.IsArray ? Array.CreateInstance(entry, values.Length) : (IList)Activator.CreateInstance(type)!;
        for (var i = 0; i < values.Length; i++)
        {
            if (type.IsArray)
                ((Array)list).SetValue(values[i], i);
            else
                list.Add(values[i]);
        }
        return list;
    }

    /// <summary>One record; an element called like a class derived from the type makes one of that class.</summary>
    private object? ReadRecord(Type type, XElement element)
    {
        // Text alone is one value, not a record. An element with nothing in it goes on below and
        // makes a record with its defaults.
        if (!element.HasAttributes && !element.HasElements && element.Value != "")
            return ReadText(type, element.Value, element);
        var name = element.Name.LocalName;
        // A name that belongs to no derived class, such as that of the field, leaves the declared
        // type.
        var actual = name != type.Name && TypeIndex.Find(name, type) is { } derived ? derived : type;
        if (actual.IsAbstract || Settable.Of(actual).Length == 0)
        {
            report.Add(element, $"{name} can't be written as an element");
            return null;
        }
        var record = Activator.CreateInstance(actual, nonPublic: true)!;
        Fill(element, record);
        return record;
    }

    private void SetText(Settable member, object target, XAttribute attribute)
    {
        var value = EntryType(member.Type) is { } entry
            ? ReadWords(member.Type, entry, attribute.Value, attribute)
            : ReadText(member.Type, attribute.Value, attribute);
        // If this comes from a mistake, it has been reported already.
        if (value is null)
            return;
        // A setter may throw; that becomes a problem at this attribute, and the rest is still
        // read.
        try
        {
            member.Write(target, value);
        }
        catch (Exception error)
        {
            report.Add(attribute, $"{attribute.Name} refuses {attribute.Value}: {error.Message}");
        }
    }

    private object ReadWords(Type type, Type entry, string text, XObject at) =>
        ToList(type, entry, Array.ConvertAll(TemplateText.Words(text), word => ReadText(entry, word, at)));

    /// <summary>
    /// Text for objects, components and interfaces is a reference; then come types with a text
    /// form, then assets by address. Null is mostly a reported mistake, but can also be an asset
    /// that isn't loaded yet: References gives true and null in the first reading. So callers skip
    /// null without reporting it.
    /// </summary>
    private object? ReadText(Type type, string text, XObject at)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component)) || type.IsInterface)
            return ReadReference(type, text, at);
        if (TemplateText.CanRead(type))
            return TemplateText.Read(type, text) ?? Wrong(at, $"\"{text}\" should be {TemplateText.Explain(type)}");
        if (!references.IsAsset(type))
            return Wrong(at, $"a {type.Name} can't be written as text");
        return references.TryFindAsset(type, text, out var asset)
            ? asset
            : Wrong(at, $"there is no {type.Name} {text}");
    }

    // "." is the own object, "#Name" one of this file, "@address" another template.
    private object? ReadReference(Type type, string text, XObject at)
    {
        // The index picks among the components that fit the type; where an object is wanted it has
        // no effect.
        var (name, index) = TemplateText.Numbered(text);
        // Without an owner, "." gives null and is reported like an unknown name.
        var item = name switch
        {
            "." => owner,
            ['#', .. var path] => scope.Find(path),
            ['@', .. var address] => references.FindTemplate(address),
            _ => null,
        };
        if (item is null)
            return Wrong(at, $"there is no object {text}: write . or #Name or @address");
        if (type == typeof(SceneObject))
            return item;
        // Derived classes and interfaces fit too. On an object with an EmptyTemplate a missing
        // component is no mistake, and the field is left as it is.
        return item.Components.Where(type.IsInstanceOfType).ElementAtOrDefault(index)
            ?? (item.Get<EmptyTemplate>() is null ? Wrong(at, $"{text} has no {type.Name}") : null);
    }

    /// <summary>
    /// Gives back null, so that a reader can report and return in one expression.
    /// </summary>
    private object? Wrong(XObject at, string text)
    {
        report.Add(at, text);
        return null;
    }

    /// <summary>
    /// Lists the known fields in alphabetical order, so that the message itself shows the right
    /// spelling.
    /// </summary>
    private void ReportUnknown(XObject at, string name, object target)
    {
        var known = Settable.Of(target.GetType()).Select(member => member.Name);
        report.Add(at, $"{target.GetType().Name} has no field {name}: {string.Join(", ", known.Order())}");
    }
}
