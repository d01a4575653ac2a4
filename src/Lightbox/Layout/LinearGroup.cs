/*
 * Turns what each child wants into lengths and places, along the line and across it. Measure sums
 * up the children's wishes for whoever asks how large the group wants to be; Arrange reads the
 * wishes again to divide the room that the box really got. Both rest on WishOf, so a child is
 * measured and placed by one rule.
 */
namespace Lightbox;

/// <summary>Places its children one after another along one axis.</summary>
public abstract class LinearGroup : LayoutGroup
{
    private readonly int _along;
    /// <summary>
    /// One kept answer for each axis, with its run. Runs are numbered from 1, so an entry still at
    /// 0 matches none.
    /// </summary>
    private readonly (int Run, Wish Wish)[] _wishes = new (int, Wish)[2];

    private protected LinearGroup(int along) => _along = along;

    /// <summary>Between two children.</summary>
    [Set]
    public float Spacing
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>What has no length has no room before it either.</summary>
    [Set]
    public bool ClosesGaps
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Gives all children their preferred size along these axes.</summary>
    [Set]
    public Axes Resize
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Gives the children all the room there is along these axes.</summary>
    [Set]
    public Axes Fill
    {
        get;
        set => Change(ref field, value);
    }

    public override Measure Measure(int axis)
    {
        // Every group above asks again; within a run the answer stays.
        var run = Object.Stage?.Layout.Run ?? 0;
        if (run == 0 || _wishes[axis].Run != run)
        {
            using var children = new Borrowed<SceneObject>();
            GatherChildren(children.List);
            _wishes[axis] = (run, Total(children.List, axis));
        }
        var (min, preferred, flexible) = _wishes[axis].Wish;
        var padding = PaddingAlong(axis);
        // Flexible is a share and no length, so padding doesn't count towards it.
        return new(min + padding, preferred + padding, flexible);
    }

    protected override void Arrange(int axis, List<SceneObject> children)
    {
        if (axis == _along)
            PlaceInLine(children);
        else
            PlaceAcross(children);
    }

    private void PlaceInLine(List<SceneObject> children)
    {
        var total = Total(children, _along);
        var room = Box!.Area.Size[_along] - PaddingAlong(_along);
        var spare = room - total.Preferred;
        // With room 300, two children preferring 100 each and shares of 1 and 3, spare is 100 and
        // a share 25: they get 125 and 175.
        var share = spare > 0 && total.Flexible > 0 ? spare / total.Flexible : 0;
        // Too little room is taken from what the children prefer, down to what they need.
        var generosity = spare >= 0 ? 1 : Math.Clamp((room - total.Min) / (total.Preferred - total.Min), 0, 1);
        // With a minimum of 100, 200 preferred and room for 150, generosity is 0.5. Math.Clamp
        // lets NaN through, which would spoil each length; 0 falls back to the minimum.
        if (float.IsNaN(generosity))
            generosity = 0;
        // Children that use up the room, or need more, begin right at the padding, so what doesn't
        // fit runs over the far end. Otherwise Align places them as one block.
        var at = share > 0 || spare < 0 ? StartOf(room, _along) : StartOf(total.Preferred, _along);
        foreach (var child in children)
        {
            var wish = WishOf(child, _along);
            var length = float.Lerp(wish.Min, wish.Preferred, generosity) + wish.Flexible * share;
            Put(child, _along, at, length);
            if (length > 0 || !ClosesGaps)
                at += length + Spacing;
        }
    }

    private void PlaceAcross(List<SceneObject> children)
    {
        var across = 1 - _along;
        var room = Box!.Area.Size[across] - PaddingAlong(across);
        foreach (var child in children)
        {
            var wish = WishOf(child, across);
            // For a child that wants 20 to 50, room for 80 gives 50, and room for 10 gives 20.
            var length = wish.Flexible > 0 ? MathF.Max(room, wish.Min) : Math.Clamp(room, wish.Min, wish.Preferred);
            Put(child, across, StartOf(length, across), length);
        }
    }

    private Wish Total(List<SceneObject> children, int axis)
    {
        var total = new Wish();
        // Begins at -1, since three children have two gaps: lengths of 50 with a spacing of 10
        // make 170.
        var gaps = -1;
        foreach (var child in children)
        {
            var wish = WishOf(child, axis);
            total = axis == _along ? total + wish : total.OrLarger(wish);
            if (wish.Preferred > 0 || wish.Flexible > 0 || !ClosesGaps)
                gaps++;
        }
        if (axis != _along || gaps <= 0)
            return total;
        return total with { Min = total.Min + gaps * Spacing, Preferred = total.Preferred + gaps * Spacing };
    }

    private Wish WishOf(SceneObject child, int axis)
    {
        var own = child.Box!.GivenSize(axis);
        var fills = Fill.Includes(axis);
        // Nobody speaks for the child, so it keeps its given size; with minimum and preferred
        // alike it isn't squeezed either.
        if (!fills && !Resize.Includes(axis) && !HasElementFor(child, axis))
            return new(own, own, 0);
        var said = Sizes.Of(child, axis);
        var flexible = MathF.Max(said.Flexible ?? 0, fills ? 1 : 0);
        // The minimum also bounds the preferred length from below, as Math.Clamp in PlaceAcross
        // throws when its bounds are the wrong way round.
        var min = said.Min ?? 0;
        // What stretches takes only what is left over.
        var preferred = MathF.Max(said.Preferred ?? (flexible > 0 ? 0 : own), min);
        return new(child.Get<LayoutElement>()?.Firm == true ? preferred : min, preferred, flexible);
    }

    /// <summary>
    /// An element with nothing set for this axis counts as none, so one that gives only a height
    /// leaves the width alone.
    /// </summary>
    private static bool HasElementFor(SceneObject child, int axis) =>
        child.Get<LayoutElement>() is { Enabled: true } element && Sizes.Ask(element, axis) != default;
}
