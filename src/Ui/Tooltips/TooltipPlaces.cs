using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Finds the place of a hint: near what it is about, and off what the player needs if it can.</summary>
/// <param name="room">What it may cover.</param>
/// <param name="about">What it is about, in the same space.</param>
/// <param name="needed">What has to stay free.</param>
/// <param name="wished">What stays free too where that leaves the hint beside what it is about.</param>
/// <param name="size">Its own.</param>
/// <param name="distance">From what it is about.</param>
/// <param name="offset">To the right.</param>
/// <param name="reach">So far from the hint's middle can its arrow stand.</param>
internal sealed class TooltipPlaces(
    Area room,
    Area about,
    Area[] needed,
    Area[] wished,
    Vector2 size,
    float distance,
    float offset,
    float reach
)
{
    private const float Gap = 8;

    /// <returns>The side, the hint's lower left corner, and whether something lies between it and what it is about.</returns>
    public (TooltipVerticalPosition Side, Vector2 Corner, bool IsApart) Find(TooltipVerticalPosition wanted)
    {
        var side = wanted;
        if (side != TooltipVerticalPosition.Above && Bottom(side) < room.Y)
            side = TooltipVerticalPosition.Above;
        else if (side == TooltipVerticalPosition.Above && Bottom(side) + size.Y > room.Top)
            side = TooltipVerticalPosition.Below;
        var left = Within(about.Center.X + offset - size.X / 2);
        var usual = (side, new Vector2(left, Bottom(side)), false);
        if (side == TooltipVerticalPosition.Center)
            return usual;
        TooltipVerticalPosition[] sides =
        [
            side,
            side == TooltipVerticalPosition.Above ? TooltipVerticalPosition.Below : TooltipVerticalPosition.Above,
        ];
        var near =
            from at in sides
            from x in Beside(left).Prepend(left)
            select (Side: at, Corner: new Vector2(x, Bottom(at)), IsApart: false);
        var beyond =
            from at in sides
            from item in needed
            let isAbove = at == TooltipVerticalPosition.Above
            let bottom = isAbove ? item.Top + Gap : item.Y - Gap - size.Y
            where isAbove ? bottom > Bottom(at) : bottom < Bottom(at)
            orderby at != side, Math.Abs(bottom - Bottom(at))
            select (Side: at, Corner: new Vector2(left, bottom), IsApart: true);
        var free = near.Concat(beyond).Where(place => IsFree(place.Corner)).ToList();
        return free.Where(place => !place.IsApart && !Covers(wished, place.Corner)).Concat(free).FirstOrDefault(usual);
    }

    private float Bottom(TooltipVerticalPosition side) =>
        side switch
        {
            TooltipVerticalPosition.Above => about.Top + distance,
            TooltipVerticalPosition.Below => about.Y - distance - size.Y,
            _ => about.Center.Y - size.Y / 2,
        };

    private float Within(float left) => Math.Max(Math.Min(left, room.Right - size.X), room.X);

    /// <summary>To the left and right of what stays free, the nearest first.</summary>
    private IEnumerable<float> Beside(float left) =>
        needed
            .Concat(wished)
            .SelectMany(item => (float[])[item.X - size.X - 1, item.Right + 1])
            .Where(x => x == Within(x) && Math.Abs(x + size.X / 2 - about.Center.X) <= reach)
            .OrderBy(x => Math.Abs(x - left));

    private bool IsFree(Vector2 corner) =>
        corner.Y >= room.Y && corner.Y + size.Y <= room.Top && !Covers(needed, corner);

    private bool Covers(Area[] items, Vector2 corner) => Array.Exists(items, new Area(corner, size).Overlaps);
}
