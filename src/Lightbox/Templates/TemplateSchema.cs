/*
 * Builds the schema from the component classes that TypeIndex finds, so that it follows the code.
 * Make declares the elements at the top level and lets two groups refer to them by name: contents
 * for what stands in an object, edits for what changes a used template. Structure and Component
 * describe one element each, out of the pieces that Element, Repeated and Attribute write.
 */
using System.Xml.Linq;
using Lightbox.Templates;

namespace Lightbox;

/// <summary>An XML schema of all components and their fields, from which editors complete templates.</summary>
public static class TemplateSchema
{
    private static readonly XNamespace Xs = "http://www.w3.org/2001/XMLSchema";

    public static XDocument Make()
    {
        // A schema may declare a top-level element only once, so of several classes with the same
        // name the first is taken. Placements are left out and so aren't offered as elements.
        var components =
            from type in TypeIndex.AllOf(typeof(Component))
            where !type.IsAbstract && !type.IsAssignableTo(typeof(Placement))
            group type by type.Name into one
            orderby one.Key
            select one.First();
        // Made once, as the names are read from the same elements that go into the schema.
        var parts = components.Select(Component).ToArray();
        var names = parts.Select(part => part.Attribute("name")!.Value);
        return new(
            new XElement(
                Xs + "schema",
                // The names of types in attributes need the prefix.
                new XAttribute(XNamespace.Xmlns + "xs", Xs),
                Group("contents", [.. names, "Object", "Use"]),
                Group("edits", ["Set", "Add", "Remove"]),
                Structure("Template", ["contents", "edits"], "base", "model", "project"),
                Structure("Object", ["contents"]),
                Structure("Use", ["edits"], "template"),
                Structure("Add", ["contents"], "path"),
                Structure("Remove", [], "path", "component"),
                // What it sets depends on the component that it names.
                Element("Set", Anything, new XElement(Xs + "anyAttribute", Lax)),
                parts
            )
        );
    }

    /// <summary>
    /// With skip, whatever stands there is accepted unchecked.
    /// </summary>
    private static XAttribute Lax => new("processContents", "skip");

    private static XElement Anything => Repeated(new XElement(Xs + "any", Lax));

    /// <summary>
    /// Child elements are left open, while attributes are listed with a small first letter, which
    /// TemplateFields accepts as it ignores capitals. Grouping keeps fields Speed and speed from
    /// declaring one attribute twice, which a schema forbids; for the same reason a field enabled
    /// gives way to the fixed one.
    /// </summary>
    private static XElement Component(Type type) =>
        Element(
            type.Name,
            Anything,
            from member in Settable.Of(type)
            group member by char.ToLowerInvariant(member.Name[0]) + member.Name[1..] into one
            where one.Key != "enabled"
            select Attribute(one.Key, one.Last().Type),
            Attribute("enabled", typeof(bool)),
            Attribute("look", typeof(string))
        );

    /// <summary>
    /// Without groups, as for Remove, the choice is empty and no child element fits.
    /// </summary>
    private static XElement Structure(string name, string[] groups, params string[] attributes) =>
        Element(
            name,
            Repeated([.. groups.Select(group => new XElement(Xs + "group", new XAttribute("ref", group)))]),
            attributes.Concat(ObjectAttributes.Names).Select(attribute => Attribute(attribute, typeof(string)))
        );

    /// <summary>
    /// In a complex type the child elements have to be described before the attributes, so callers
    /// pass the content in that order.
    /// </summary>
    private static XElement Element(string name, params object[] content) =>
        new(Xs + "element", new XAttribute("name", name), new XElement(Xs + "complexType", content));

    private static XElement Group(string name, IEnumerable<string> elements) =>
        new(
            Xs + "group",
            new XAttribute("name", name),
            new XElement(
                Xs + "choice",
                elements.Select(element => new XElement(Xs + "element", new XAttribute("ref", element)))
            )
        );

    private static XElement Repeated(params XElement[] choices) =>
        new(Xs + "choice", new XAttribute("minOccurs", 0), new XAttribute("maxOccurs", "unbounded"), choices);

    /// <summary>
    /// A nullable bool offers true and false like a plain one. What is neither bool nor enum gets
    /// no list, so that any text fits.
    /// </summary>
    private static XElement Attribute(string name, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        var attribute = new XElement(Xs + "attribute", new XAttribute("name", name));
        string[] values =
            type == typeof(bool) ? ["true", "false"]
            : type.IsEnum ? Enum.GetNames(type)
            : [];
        // Flags may stand together, so that their names are no complete list.
        if (values.Length > 0 && !type.IsDefined(typeof(FlagsAttribute), inherit: false))
        {
            var choices = values.Select(value => new XElement(Xs + "enumeration", new XAttribute("value", value)));
            // This prefix is mere text inside a value, so it has to match the xs that Make
            // declares.
            var text = new XAttribute("base", "xs:string");
            attribute.Add(new XElement(Xs + "simpleType", new XElement(Xs + "restriction", text, choices)));
        }
        return attribute;
    }
}
