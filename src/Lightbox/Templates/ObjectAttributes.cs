/*
 * Reads an element's attributes into a scene object: tag, layer, activity, scale, turn and its
 * place, which a box takes from anchors, size, margin and pivot and other objects from a plain
 * position. Apply does this for one object and remembers in _layered which ones name a layer.
 * SpreadLayers then hands layers down the tree, so it has to come after Apply has seen the objects
 * below, on the same instance. A value that can't be read goes to the report, and reading goes on
 * with a fallback.
 */
using System.Numerics;
using System.Xml.Linq;

namespace Lightbox.Templates;

/// <summary>The attributes that belong to an object itself: where it is, and how it takes part.</summary>
internal sealed class ObjectAttributes(TemplateReport report)
{
    /// <summary>
    /// Kept in lower case, since Apply lowers an attribute's name before it looks here. The report
    /// lists them too.
    /// </summary>
    public static readonly string[] Names =
    [
        "name",
        "at",
        "anchor",
        "pos",
        "size",
        "margin",
        "pivot",
        "scale",
        "turn",
        "layer",
        "tag",
        "active",
        "box",
    ];

    /// <summary>
    /// Objects that name a layer themselves, even a wrong one; SpreadLayers leaves their layer
    /// alone.
    /// </summary>
    private readonly HashSet<SceneObject> _layered = [];

    /// <param name="others">Attributes that mean something else on this element.</param>
    public void Apply(XElement element, SceneObject item, params ReadOnlySpan<string> others)
    {
        foreach (var attribute in element.Attributes())
        {
            // Lowered, so "Pos" passes as "pos". Names given in others must be in lower case, or
            // they never match.
            var name = attribute.Name.LocalName.ToLowerInvariant();
            if (!Names.Contains(name) && !others.Contains(name))
                report.Add(attribute, $"an object has no attribute {attribute.Name}: {string.Join(", ", Names)}");
        }
        if (Value(element, "tag") is { } tag)
            item.Tag = tag.Value;
        if (Value(element, "layer") is { } layer)
        {
            item.Layer = ReadLayer(layer);
            _layered.Add(item);
        }
        // A value that is no bool is reported, and the object stays as it was.
        if (Value(element, "active") is { } active)
            item.Active = Read<bool>(active) ?? item.Active;
        if (Value(element, "scale") is { } scale)
            item.Place.LocalScale = ReadScale(scale);
        if (Value(element, "turn") is { } turn)
            item.Place.LocalEuler = ReadTurn(turn);
        // For a box, pos is read together with its anchors, so only objects without one take it
        // directly.
        if (item.Box is { } box)
            ApplyToBox(element, box);
        else if (Value(element, "pos") is { } position)
            item.Place.LocalPosition = ReadPosition(position);
    }

    /// <summary>A layer holds for all below it that name none.</summary>
    public void SpreadLayers(SceneObject item)
    {
        // Goes from the top down, so each child sees its parent's final layer: under a parent on
        // 5, a child that names none gets 5, while one that names 2 keeps it and hands 2 on.
        foreach (var child in item.Children)
        {
            if (!_layered.Contains(child))
                child.Layer = item.Layer;
            SpreadLayers(child);
        }
    }

    /// <summary>
    /// The first attribute with that name in any case, or null. At the end of the list the
    /// comparison gives null, which isn't false, and so ends the loop.
    /// </summary>
    public static XAttribute? Value(XElement element, string name)
    {
        // Asked a dozen times for each object, so it leaves no garbage.
        var attribute = element.FirstAttribute;
        while (attribute?.Name.LocalName.Equals(name, StringComparison.OrdinalIgnoreCase) == false)
            attribute = attribute.NextAttribute;
        return attribute;
    }

    private void ApplyToBox(XElement element, Box box)
    {
        // Has to come first: it resets pivot, position and the size of stretched sides, and would
        // wipe out what the attributes below set.
        ReadAnchors(element, box);
        if (Value(element, "size") is { } size)
            box.SizeDelta = Read<Vector2>(size) ?? box.SizeDelta;
        if (Value(element, "pos") is { } position)
        {
            // A box takes x and y relative to its anchors, while z goes to its local position;
            // with two numbers z becomes 0.
            var at = ReadPosition(position);
            box.AnchoredPosition = new(at.X, at.Y);
            box.LocalPosition = box.LocalPosition with { Z = at.Z };
        }
        if (Value(element, "margin") is { } margin)
            ReadMargin(margin, box);
        // The box stays where its anchors put it: the pivot only says about which point it turns and grows.
        if (Value(element, "pivot") is { } pivot)
        {
            // The offsets are kept across the change of pivot and written back after it.
            var (min, max) = (box.OffsetMin, box.OffsetMax);
            box.Pivot = ReadPivot(pivot);
            (box.OffsetMin, box.OffsetMax) = (min, max);
        }
    }

    /// <summary>
    /// When both are given and can be read, anchor wins over at. With neither, or only wrong ones,
    /// the box is left as it is.
    /// </summary>
    private void ReadAnchors(XElement element, Box box)
    {
        (Vector2 Min, Vector2 Max)? anchors = null;
        if (Value(element, "at") is { } at)
        {
            if (Anchors.Named.TryGetValue(at.Value, out var named))
                anchors = named;
            else
                report.Add(at, $"there is no place called {at.Value}: {string.Join(", ", Anchors.Named.Keys)}");
        }
        if (Value(element, "anchor") is { } anchor)
        {
            if (TemplateText.Numbers(anchor.Value) is [var x0, var y0, var x1, var y1])
                anchors = (new(x0, y0), new(x1, y1));
            else
                report.Add(anchor, "anchor takes four numbers: left, bottom, right and top share of the box above");
        }
        // The pivot goes to the middle of the anchors: top-right gives (1, 1), stretch-left gives
        // (0, 0.5).
        if (anchors is not var (min, max))
            return;
        (box.AnchorMin, box.AnchorMax, box.Pivot) = (min, max, (min + max) / 2);
        box.AnchoredPosition = Vector2.Zero;
        // A stretched side is as long as the one above, unless a size says how much longer or shorter.
        box.SizeDelta = new(min.X == max.X ? box.SizeDelta.X : 0, min.Y == max.Y ? box.SizeDelta.Y : 0);
    }

    private void ReadMargin(XAttribute margin, Box box)
    {
        if (Read<Edges>(margin) is not var (left, top, right, bottom))
            return;
        // Only stretched sides change. The upper right offset counts inwards as negative: a left
        // of 10 and a right of 20 on a wide box give a minimum x of 10 and a maximum x of -20.
        var (min, max) = (box.OffsetMin, box.OffsetMax);
        var isWide = box.AnchorMin.X != box.AnchorMax.X;
        var isHigh = box.AnchorMin.Y != box.AnchorMax.Y;
        if (!isWide && !isHigh)
            report.Add(margin, "margin is for a box that is stretched");
        (min.X, max.X) = isWide ? (left, -right) : (min.X, max.X);
        (min.Y, max.Y) = isHigh ? (bottom, -top) : (min.Y, max.Y);
        (box.OffsetMin, box.OffsetMax) = (min, max);
    }

    private Vector3 ReadPosition(XAttribute attribute) =>
        TemplateText.Numbers(attribute.Value) switch
        {
            [var x, var y] => new(x, y, 0),
            [var x, var y, var z] => new(x, y, z),
            _ => Wrong(attribute, "takes two or three numbers", Vector3.Zero),
        };

    /// <summary>
    /// One number scales all three axes; two leave z at 1.
    /// </summary>
    private Vector3 ReadScale(XAttribute attribute) =>
        TemplateText.Numbers(attribute.Value) switch
        {
            [var all] => new(all),
            [var x, var y] => new(x, y, 1),
            [var x, var y, var z] => new(x, y, z),
            _ => Wrong(attribute, "takes one to three numbers", Vector3.One),
        };

    private Vector3 ReadTurn(XAttribute attribute) =>
        TemplateText.Numbers(attribute.Value) switch
        {
            [var z] => new(0, 0, z),
            [var x, var y, var z] => new(x, y, z),
            _ => Wrong(attribute, "takes the degrees about z, or three numbers", Vector3.Zero),
        };

    /// <summary>
    /// A named place gives the middle of its anchors, so stretch-top means the same as top, (0.5,
    /// 1). Other text is read as two numbers, and the centre stands in for what can't be read.
    /// </summary>
    private Vector2 ReadPivot(XAttribute attribute) =>
        Anchors.Named.TryGetValue(attribute.Value, out var named)
            ? (named.Min + named.Max) / 2
            : Read<Vector2>(attribute) ?? new(0.5f);

    /// <summary>
    /// A known name goes first, then a number from 0 to 31; anything else is reported and gives
    /// layer 0.
    /// </summary>
    private int ReadLayer(XAttribute attribute) =>
        NumberedNames.ObjectLayers.Find(attribute.Value)
        ?? (
            TemplateText.Read(typeof(int), attribute.Value) is int and >= 0 and < 32 and var number
                ? number
                : Wrong(attribute, $"knows no {attribute.Value}", 0)
        );

    /// <summary>
    /// Null after a report, so that callers can keep the old value with ??.
    /// </summary>
    private T? Read<T>(XAttribute attribute)
        where T : struct =>
        TemplateText.Read(typeof(T), attribute.Value) is T value
            ? value
            : Wrong<T?>(attribute, $"takes {TemplateText.Explain(typeof(T))}", null);

    /// <summary>
    /// Reports instead of throwing, so one pass can find several mistakes in a template.
    /// </summary>
    private T Wrong<T>(XAttribute attribute, string why, T instead)
    {
        report.Add(attribute, $"{attribute.Name} {why}");
        return instead;
    }
}
