/*
 * Works out how a newly read template differs from the one in use and carries the differences
 * over. The constructor pairs the objects of both, then compares the components of each pair, and
 * turns what differs into edits that are kept, not yet run. Apply runs them on the template itself
 * and then on its copies on the stage, and tells the components of those copies. Both halves share
 * _known, which leads from items of the new text to their counterparts in the template and grows
 * while Apply adds children.
 */
using System.Collections;

namespace Lightbox.Templates;

/// <summary>
/// What a new text changes in a template. It is done to the objects that the template has, so that whoever names them
/// keeps them, and to all that were made of them; whatever else has become of those stays.
/// </summary>
internal sealed class TemplateChange
{
    /// <summary>
    /// The target is the template's object in the first run and one of its copies in later ones, so
    /// an edit has to find what it touches from the target alone. The cloner translates what the
    /// new text points to into what belongs beside that target.
    /// </summary>
    private delegate void Edit(SceneObject target, Cloner cloner);

    private readonly SceneObject _template;

    // For each item of the new text, what it is in the template.
    private readonly Dictionary<StageItem, StageItem> _known = new(ReferenceEqualityComparer.Instance);
    private readonly List<(SceneObject Target, Edit Edit)> _edits = [];

    // Components may point to any object, so that all of those come first.
    private readonly List<(SceneObject Target, Edit Edit)> _componentEdits = [];

    public TemplateChange(SceneObject old, SceneObject next)
    {
        _template = old;
        Compare(old, next);
        // Fields are compared only now that _known has all pairs: before that, a reference to an
        // object further down would look changed, as IsSame couldn't translate it yet.
        foreach (var (to, from) in _known.ToArray())
        {
            if (to is Component component)
                Compare((Component)from, component);
        }
        _edits.AddRange(_componentEdits);
    }

    /// <summary>
    /// Meant for one call: a second would add the new children again.
    /// </summary>
    public void Apply(Stage stage)
    {
        // The lookup is filled before the first edit, so that what the edits put into copies isn't
        // edited a second time.
        var copies = ObjectsOf(stage.Roots).Where(item => item.Origin is not null).ToLookup(item => item.Origin!);
        // The template goes first: Add notes in _known what it made there, and the copies then get
        // clones of that.
        foreach (var (target, edit) in _edits)
            edit(target, new Cloner(Known));
        foreach (var (target, edit) in _edits)
        {
            foreach (var copy in copies[target])
                edit(copy, new Cloner(item => Beside(copy, Known(item))));
        }
        if (_edits.Count > 0)
            TellEdited(copies);
    }

    /// <summary>
    /// What was just cloned into a copy isn't told, for the lookup is older. The list is finished
    /// before the first component is told, so that what one does in answer can't disturb the walk.
    /// </summary>
    private void TellEdited(ILookup<SceneObject, SceneObject> copies)
    {
        var changed = ObjectsOf([_template]).SelectMany(item => copies[item]).SelectMany(copy => copy.Components);
        foreach (var component in changed.ToArray())
            component.TellEdited();
    }

    private static IEnumerable<SceneObject> ObjectsOf(IEnumerable<SceneObject> roots) =>
        roots.SelectMany(root => root.Below<Placement>(inactive: true)).Select(place => place.Object);

    /// <summary>
    /// An item without a counterpart, such as an asset or a new object, stands for itself.
    /// </summary>
    private StageItem Known(StageItem item) => _known.GetValueOrDefault(item, item);

    /// <summary>What an item of the template has become in the copy that an object is part of.</summary>
    private static StageItem Beside(SceneObject copy, StageItem item)
    {
        if ((item as SceneObject ?? (item as Component)?.Object) is not { } wanted)
            return item;
        // Climbing from the object itself finds the nearest match first. With two copies of a
        // template under one parent, a reference in the second stays in the second, because its
        // own branch is searched before the parent's.
        for (var at = copy; at is not null; at = at.Parent)
        {
            if (ObjectsOf([at]).FirstOrDefault(one => one.Origin == wanted) is { } found)
                return item is Component component ? On(found, PlaceOf(component)) ?? item : found;
        }
        return item;
    }

    private void Compare(SceneObject old, SceneObject next)
    {
        _known[next] = old;
        if ((old.Name, old.Active, old.Layer, old.Tag) != (next.Name, next.Active, next.Layer, next.Tag))
            _edits.Add((old, (target, _) => Name(target, next)));
        // Components are paired by class and rank: if the old object has two of a class and the
        // new one has one, the second has no partner and is removed.
        foreach (var component in old.Components.Where(one => On(next, PlaceOf(one)) is null))
            _edits.Add((old, (target, _) => On(target, PlaceOf(component))?.Destroy()));
        foreach (var component in next.Components)
        {
            if (On(old, PlaceOf(component)) is { } known)
                _known[component] = known;
            else
                _componentEdits.Add((old, (target, cloner) => Add(component, target, cloner)));
        }
        CompareChildren(old, next);
    }

    /// <summary>
    /// Pairs each new child with the first unpaired old one of the same name, if both or neither
    /// have a box. Old A, B, C against new C, A, B: C isn't the first of those left and gets order
    /// 0; A and B are then first in turn and need no edit. A renamed child counts as one added and
    /// one removed.
    /// </summary>
    private void CompareChildren(SceneObject old, SceneObject next)
    {
        var gone = old.Children.ToList();
        foreach (var (order, child) in next.Children.Index())
        {
            if (gone.Find(one => one.Name == child.Name && one.Box is null == child.Box is null) is not { } known)
            {
                _edits.Add((old, (target, cloner) => Add(child, order, target, cloner)));
                continue;
            }
            // An object that is no longer the first of those that are left has moved.
            if (gone[0] != known)
                _edits.Add((known, (target, _) => target.Order = order));
            gone.Remove(known);
            Compare(known, child);
        }
        foreach (var child in gone)
            _edits.Add((child, static (target, _) => target.Destroy()));
    }

    private void Compare(Component old, Component next)
    {
        var place = PlaceOf(old);
        if (old.Enabled != next.Enabled)
            _componentEdits.Add((old.Object, (target, _) => On(target, place)?.Enabled = next.Enabled));
        foreach (var member in next.Type.Settables)
        {
            // Where a box lies follows from its anchors.
            if (next is Box && member.Name == nameof(Box.LocalPosition) || IsSame(member.Read(old), member.Read(next)))
                continue;
            // A field gets an edit only if the two texts disagree on it, so another value that a
            // copy took on while running survives. A copy that no longer has the component is
            // passed over.
            _componentEdits.Add((old.Object, (target, cloner) =>
                {
                    if (On(target, place) is { } component)
                        member.Copy(next, component, cloner);
                }));
        }
    }

    /// <summary>
    /// References are the same if the new one translates to the old. Lists have to agree in length
    /// and order. Records of one class are compared field by field, since Equals could call two
    /// separately read ones different.
    /// </summary>
    private bool IsSame(object? old, object? next) =>
        (old, next) switch
        {
            (null, null) => true,
            (StageItem a, StageItem b) => a == Known(b),
            (string a, string b) => a == b,
            (IList a, IList b) => a.Count == b.Count
                && a.Cast<object?>().Zip(b.Cast<object?>(), IsSame).All(same => same),
            ({ } a, { } b) when a.GetType() == b.GetType() && Settable.Of(a.GetType()) is { Length: > 0 } members =>
                members.All(member => IsSame(member.Read(a), member.Read(b))),
            _ => Equals(old, next),
        };

    private static void Name(SceneObject target, SceneObject like) =>
        (target.Name, target.Active, target.Layer, target.Tag) = (like.Name, like.Active, like.Layer, like.Tag);

    /// <summary>
    /// In the run on the template, Known(child) is still the child of the new text; in the runs on
    /// copies it is what the template got, by the entries made below.
    /// </summary>
    private void Add(SceneObject child, int order, SceneObject target, Cloner cloner)
    {
        ((SceneObject)Known(child)).Clone(target, cloner).Order = order;
        if (!target.IsTemplate)
            return;
        // Copies are made of what the template has now.
        foreach (var item in ObjectsOf([child]))
        {
            _known[item] = cloner.Counterpart(item);
            foreach (var component in item.Components)
                _known[component] = cloner.Counterpart(component);
        }
    }

    private static void Add(Component component, SceneObject target, Cloner cloner)
    {
        var copy = component.Type.Create();
        target.Attach(copy);
        foreach (var member in component.Type.Settables)
            member.Copy(component, copy, cloner);
        copy.Enabled = component.Enabled;
        // Comes last, so that the component wakes with its fields and Enabled in place.
        copy.Wake();
    }

    /// <summary>Its class, and how many of the same stand before it.</summary>
    private static (Type Type, int Before) PlaceOf(Component component) =>
        (
            component.GetType(),
            component
                .Object.Components.TakeWhile(one => one != component)
                .Count(one => one.GetType() == component.GetType())
        );

    /// <summary>
    /// Null if the object has too few components of exactly that class. Of components X, Y, X the
    /// last has the place (X, 1).
    /// </summary>
    private static Component? On(SceneObject item, (Type Type, int Before) place) =>
        item.Components.Where(one => one.GetType() == place.Type).ElementAtOrDefault(place.Before);
}
