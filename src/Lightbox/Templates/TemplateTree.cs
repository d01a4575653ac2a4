/*
 * Builds the objects of one template from its XML and that of its bases and parts, and notes which
 * element sets which component. The constructor does this in one go: Build makes the root of a
 * source, AddContents walks the elements below it, and Edit applies what a variant or user changes
 * in objects that are built already. Component fields aren't set there; their elements wait in a
 * list that Fill goes through later, each with the scope in which its names count. Mistakes go to
 * the report, and building carries on.
 */
using System.Xml.Linq;

namespace Lightbox.Templates;

/// <summary>
/// Makes the sleeping objects of a template. First all objects and components are there, then their fields are filled,
/// so that any may refer to any.
/// </summary>
internal sealed class TemplateTree
{
    // Elements that are no components.
    private const string Object = "Object";
    private const string Use = "Use";

    private readonly Func<string, TemplateSource?> _sources;
    private readonly TemplateReport _report;
    private readonly ObjectAttributes _objects;
    /// <summary>
    /// In the order of building, so the elements of a base or part come before those that change
    /// it. Fill lets the later one win by this order, and OriginOf searches from the end for the
    /// same reason.
    /// </summary>
    private readonly List<(XElement Element, Component Target, TemplateScope Scope)> _settings = [];
    private readonly Dictionary<StageItem, XElement> _origins = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// The component that a model attribute made, kept so that a variant can find and replace it.
    /// </summary>
    private readonly Dictionary<SceneObject, Component> _models = [];
    /// <summary>
    /// The addresses being built now, not all that were met: a part may stand twice side by side,
    /// but not within itself.
    /// </summary>
    private readonly Stack<string> _open = [];

    /// <param name="sources">Gives the template itself, and all whose objects become part of it.</param>
    public TemplateTree(string address, Func<string, TemplateSource?> sources, TemplateReport report)
    {
        _sources = sources;
        _report = report;
        _objects = new ObjectAttributes(report);
        Root = Build(sources(address)!, parent: null, out _);
        // Needs the finished tree. TellReset also comes before any Fill, so the values written in
        // the files are set after it.
        _objects.SpreadLayers(Root);
        foreach (var component in Root.Below<Component>(inactive: true))
            component.TellReset();
    }

    public SceneObject Root { get; }

    /// <summary>Where an object or component of the tree was written.</summary>
    public XElement? OriginOf(StageItem item) => _origins.GetValueOrDefault(item);

    /// <summary>The same for one of its fields, which a variant or the user of a part may have set.</summary>
    public XElement? OriginOf(StageItem item, string field) =>
        _settings.FindLast(one => one.Target == item && Sets(one.Element, field)).Element ?? OriginOf(item);

    /// <summary>May be done again when more of what other files give is there.</summary>
    public void Fill(ITemplateReferences references, TemplateReport report)
    {
        // Nothing is taken off the list, which lets Fill run again. Components that an edit or a
        // variant's model has destroyed are still in it and are passed over.
        foreach (var (element, target, scope) in _settings)
        {
            if (target.IsAlive())
                new TemplateFields(target.Object, scope, references, report).Fill(element, target);
        }
    }

    // Also as a field of a record within it, or as one entry of a list.
    private static bool Sets(XElement element, string field) =>
        element
            .DescendantsAndSelf()
            .SelectMany(static one => one.Attributes().Select(static attribute => attribute.Name).Append(one.Name))
            .Any(name =>
                name.LocalName.Equals(field, StringComparison.OrdinalIgnoreCase)
                || $"{name.LocalName}s".Equals(field, StringComparison.OrdinalIgnoreCase)
            );

    /// <summary>
    /// Gives the scope to the caller, who needs its names for edits. A base that can't be opened
    /// leads to the last branch, where the root is treated as if it named none.
    /// </summary>
    private SceneObject Build(TemplateSource source, SceneObject? parent, out TemplateScope scope)
    {
        var root = source.Root;
        SceneObject item;
        _open.Push(source.Address);
        if (root.Name.LocalName != "Template")
            _report.Add(root, "this should be a Template");
        if (root.Attribute("project") is { } project && !TypeIndex.Knows(project.Value))
        {
            // Tests of the projects below it meet its templates too.
            scope = new TemplateScope();
            item = Make(root, source.Name, parent);
            _ = item.Add<EmptyTemplate>();
        }
        else if (root.Attribute("base") is { } from && Open(from) is { } below)
        {
            // The base is complete before the variant touches it. The variant's scope asks the
            // base's for names it doesn't know itself. The model comes ahead of the edits, so
            // these can already address it.
            item = Build(below, parent, out var inner);
            item.Name = source.Name;
            scope = new TemplateScope(inner);
            AddModel(root, item, scope);
            Edit(root, item, inner, scope);
        }
        else
        {
            scope = new TemplateScope();
            item = Make(root, source.Name, parent);
            AddModel(root, item, scope);
            AddContents(root, item, scope);
        }
        // What lies below may mean the whole, unless it has taken the name.
        scope.TryAdd(source.Name, item);
        // A base has applied its own attributes by now, so those of the variant come on top. The
        // names passed along are the ones this method has read itself.
        _objects.Apply(root, item, "base", "model", "project");
        _open.Pop();
        return item;
    }

    /// <summary>The template that an attribute names, unless it is being built already.</summary>
    private TemplateSource? Open(XAttribute address)
    {
        // With A using B and B using A, the stack holds both when A turns up again, and this ends
        // the recursion. The caller gets null and carries on.
        if (_open.Contains(address.Value))
            _report.Add(address, $"{address.Value} would contain itself");
        else if (_sources(address.Value) is { } source)
            return source;
        else
            _report.Add(address, $"there is no template {address.Value}");
        return null;
    }

    /// <summary>
    /// Only the exact text "false" leaves out the box. A variant's object is made from the root of
    /// its lowest base, so the attribute is read there.
    /// </summary>
    private SceneObject Make(XElement element, string name, SceneObject? parent)
    {
        var hasBox = element.Attribute("box")?.Value != "false";
        var item = parent is null ? new SceneObject(name, stage: null, hasBox) : new SceneObject(name, parent, hasBox);
        _origins[item] = element;
        return item;
    }

    private void AddContents(XElement element, SceneObject item, TemplateScope scope)
    {
        foreach (var child in element.Elements())
        {
            var kind = child.Name.LocalName;
            if (kind == Object)
                AddObject(child, item, scope);
            else if (kind == Use)
                AddPart(child, item, scope);
            else
                AddComponent(kind, child, child, item, scope);
        }
    }

    private void AddObject(XElement element, SceneObject parent, TemplateScope scope)
    {
        var item = Make(element, element.Attribute("name")?.Value ?? Object, parent);
        Name(element, item, scope);
        _objects.Apply(element, item);
        AddContents(element, item, scope);
    }

    private void AddPart(XElement element, SceneObject parent, TemplateScope scope)
    {
        if (element.Attribute("template") is not { } address)
        {
            _report.Add(element, "Use needs the address of a template");
            return;
        }
        var names = new TemplateScope();
        // A missing part leaves its place visible.
        var item = Open(address) is { } source
            ? Build(source, parent, out names)
            : MissingTemplate.AddTo(parent, address.Value);
        // Build has noted the root of the part's own file; the Use element takes its place, so
        // that messages lead to the user of the part.
        _origins[item] = element;
        if (element.Attribute("name") is { } name)
            item.Name = name.Value;
        Name(element, item, scope);
        _objects.Apply(element, item, "template");
        // Additions get a scope of their own. If two parts are each given a Label, the names don't
        // clash, but #Label finds neither of them; with one alone it is found.
        Edit(element, item, names, scope.ForAdditions());
    }

    private void Name(XElement element, SceneObject item, TemplateScope scope)
    {
        if (element.Attribute("name") is { } name && !scope.TryAdd(name.Value, item))
            _report.Add(name, $"the name {name.Value} is used twice in this file");
    }

    // Stands before all other components; the model of a variant takes the place of its base's.
    private void AddModel(XElement root, SceneObject item, TemplateScope scope)
    {
        if (root.Attribute("model") is not { } model)
            return;
        if (_models.Remove(item, out var inherited))
            inherited.Destroy();
        if (AddComponent(model.Value, model, settings: null, item, scope) is not { } component)
            return;
        _models[item] = component;
        item.Components.Remove(component);
        item.Components.Insert(1, component);
    }

    /// <summary>
    /// Settings are null for a model, which is named by an attribute and has no element of its own;
    /// its origin is then the element that holds the attribute.
    /// </summary>
    private Component? AddComponent(string name, XObject at, XElement? settings, SceneObject item, TemplateScope scope)
    {
        // Exactly one type has to match. An abstract one or a Placement is reported as if there
        // were no such component.
        var found = TypeIndex.All(name, typeof(Component));
        if (found is not [{ IsAbstract: false } type] || type.IsAssignableTo(typeof(Placement)))
        {
            _report.Add(
                at,
                found.Length > 1
                    ? $"several components are called {name}: {string.Join(", ", found.Select(one => one.FullName))}"
                    : $"there is no component {name}"
            );
            return null;
        }
        var component = item.Add(type);
        _origins[component] = settings ?? (XElement)at.Parent!;
        if (settings is not null)
            _settings.Add((settings, component, scope));
        return component;
    }

    // What a variant, or the user of a part, changes in it; names are those of the changed file.
    private void Edit(XElement element, SceneObject item, TemplateScope names, TemplateScope scope)
    {
        foreach (var edit in element.Elements())
        {
            var kind = edit.Name.LocalName;
            if (kind is not ("Set" or "Add" or "Remove"))
            {
                _report.Add(edit, $"only Set, Add and Remove can change another template, not {kind}");
                continue;
            }
            if (Target(edit, item, names) is not { } target)
                continue;
            // Null both without the attribute and when no component matches. The branches below
            // therefore look at the attribute again: a Remove with a misspelt component would
            // otherwise destroy the whole object.
            var component = edit.Attribute("component") is { } name ? ComponentOn(target, name) : null;
            if (kind == "Add")
                AddContents(edit, target, scope);
            else if (edit.Attribute("component") is null)
                EditObject(edit, target);
            else if (component is not null && kind == "Remove")
                component.Destroy();
            else if (component is not null)
                _settings.Add((edit, component, scope));
        }
    }

    private void EditObject(XElement edit, SceneObject target)
    {
        if (edit.Name.LocalName == "Remove")
            target.Destroy();
        else
            _objects.Apply(edit, target, "path");
    }

    private SceneObject? Target(XElement edit, SceneObject item, TemplateScope names)
    {
        if (edit.Attribute("path") is not { Value: not "." } path)
            return item;
        // For "Panel/Title", Panel is looked for among the names and then below the item, Title
        // only below Panel.
        var target = item;
        foreach (var name in path.Value.Split('/'))
        {
            // The names that a file gives come before what its parts happen to hold.
            var named = target == item ? names.Find(name) : null;
            // The scope also holds the item itself under its file's name, and objects that an
            // earlier edit removed; both give way to a search of the tree.
            var found = named.IsAlive() && named != item ? named : target.Find(name);
            if (found is null)
            {
                _report.Add(path, $"there is no {path.Value} in {item.Name}");
                return null;
            }
            // Only what the tree search finds can be ambiguous. It is reported, and the object
            // found is used nevertheless.
            if (found != named && target.Below<Placement>(inactive: true).Any(other => IsAsNear(found, other.Object)))
                _report.Add(path, $"{path.Value} could mean several objects in {item.Name}: begin with one above it");
            target = found;
        }
        return target;
    }

    private static bool IsAsNear(SceneObject found, SceneObject other) =>
        other != found && other.Name == found.Name && other.Generation == found.Generation;

    private Component? ComponentOn(SceneObject target, XAttribute name)
    {
        // "Motion[1]" gives the second component whose type is called exactly Motion, "Motion" the
        // first; derived types don't count. An index out of range, even a negative one, ends in
        // the report.
        var (kind, index) = TemplateText.Numbered(name.Value);
        var found = target.Components.Where(component => component.GetType().Name == kind).ElementAtOrDefault(index);
        if (found is null)
            _report.Add(name, $"{target.Name} has no {name.Value}");
        return found;
    }
}
