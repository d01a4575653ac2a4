/*
 * Blends pictures straight into the memory behind a canvas, four pixels at a time where it can.
 * For takes a snapshot of the pixel address and the clip, so a later change of the canvas's clip
 * needs a new blender. Upright pictures go row by row through DrawRow, with TryDraw first
 * stretching the middle of each row. Turned ones go the other way: DrawTurned walks over the
 * canvas pixels, finds each one's place in the picture and mixes the four pixels around it. Both
 * paths end in Blend, which relies on colours already multiplied by their alpha.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Lightbox;

/// <summary>
/// Lays pictures over the pixels of a canvas without its help: of hundreds of small ones, it would spend more time on
/// beginning each than on painting it.
/// </summary>
internal readonly unsafe struct PixelBlender
{
    /// <summary>
    /// Places in a turned picture are whole numbers with 16 bits of fraction, so 1.25 is 0x14000.
    /// </summary>
    private const float One = 1 << 16;

    /// <summary>
    /// Belongs to the canvas's surface and is valid only as long as that is.
    /// </summary>
    private readonly uint* _pixels;
    private readonly int _rowLength;
    private readonly SKRectI _clip;

    private PixelBlender(SKPixmap pixels, SKRectI clip)
    {
        _pixels = (uint*)pixels.GetPixels();
        // Counted in pixels, not bytes, since it is added to a uint pointer.
        _rowLength = pixels.RowBytes / sizeof(uint);
        // Each method cuts its area to this clip before it writes, so the clip must not reach
        // beyond the pixels.
        _clip = SKRectI.Intersect(clip, pixels.Rect);
    }

    /// <returns>None when the canvas has no such pixels, or its clip isn't upright.</returns>
    public static PixelBlender? For(SKCanvas canvas)
    {
        using var pixels = canvas.Surface?.PeekPixels();
        return pixels is { ColorType: SKColorType.Bgra8888 } && canvas.IsClipRect
            ? new PixelBlender(pixels, canvas.DeviceClipBounds)
            : null;
    }

    /// <param name="tint">Multiplies the picture's colours and its alpha.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Draw(Raster picture, int left, int top, Color tint)
    {
        var area = SKRectI.Intersect(SKRectI.Create(left, top, picture.ImageWidth, picture.ImageHeight), _clip);
        if (!area.HasPixels())
            return;
        var factors = FactorsOf(tint);
        for (var y = area.Top; y < area.Bottom; y++)
        {
            // Rows of the picture follow each other without padding; what the clip cuts off above
            // and on the left is skipped here.
            var from = (uint*)picture.Pixels + (y - top) * picture.ImageWidth + (area.Left - left);
            DrawRow(from, _pixels + y * _rowLength + area.Left, area.Width, factors);
        }
    }

    /// <summary>Keeps the edges of a picture and stretches what is between them.</summary>
    /// <returns>False when there is no room for the edges.</returns>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public bool TryDraw(Raster picture, SKRectI middle, SKRectI target, byte alpha)
    {
        var (width, height) = (picture.ImageWidth, picture.ImageHeight);
        // The size the middle gets once the borders have taken theirs: a picture 30 wide with its
        // middle from 10 to 20 leaves 100 - 30 + 10 = 80 on a target 100 wide.
        var (wide, high) = (target.Width - width + middle.Width, target.Height - height + middle.Height);
        if (wide < 0 || high < 0)
            return false;
        var area = SKRectI.Intersect(target, _clip);
        if (!area.HasPixels())
            return true;
        // Clamped so that the three pieces of a row, up to start, up to end and up to area.Right,
        // join without overlap and stay in the clip; each may be empty.
        var start = Math.Clamp(target.Left + middle.Left, area.Left, area.Right);
        var end = Math.Clamp(target.Left + middle.Left + wide, start, area.Right);
        var columns = new int[end - start];
        // The columns are the same in every row, so they are worked out once. With a middle from
        // 10 to 20 stretched to 80, place 50 reads column 10 + (int)(40.5 * 10 / 80) = 15, and the
        // last place, 89, reads 19, still inside the middle.
        for (var x = start; x < end; x++)
            columns[x - start] = Unstretch(x - target.Left, middle.Left, middle.Width, wide);
        var stretched = stackalloc uint[columns.Length];
        var factors = FactorsOf(Color.White with { A = alpha });
        for (var y = area.Top; y < area.Bottom; y++)
        {
            var from = (uint*)picture.Pixels + Unstretch(y - target.Top, middle.Top, middle.Height, high) * width;
            var to = _pixels + y * _rowLength;
            for (var column = 0; column < columns.Length; column++)
                stretched[column] = from[columns[column]];
            DrawRow(from + area.Left - target.Left, to + area.Left, start - area.Left, factors);
            DrawRow(stretched, to + start, columns.Length, factors);
            // The right border is counted back from the right edges, which lie on each other in
            // target and picture.
            DrawRow(from + end - target.Right + width, to + end, area.Right - end, factors);
        }
        return true;
    }

    // From a place in the area to that in the picture.
    private static int Unstretch(int place, int start, int length, int stretched) =>
        place < start ? place
        : place >= start + stretched ? place - stretched + length
        : start + (int)((place - start + 0.5f) * length / stretched);

    // Pixels are stored as bright as they are opaque, so that a fading picture darkens too.
    private static Vector128<ushort> FactorsOf(Color tint)
    {
        // The 1 added makes 256 of a full 255, so that multiplying and shifting by 8 leaves a
        // channel unchanged. The order is that of Bgra8888, and no colour factor exceeds the alpha
        // factor, which keeps colours from outgrowing their alpha.
        var (blue, green, red) = (tint.B * tint.A / 255 + 1, tint.G * tint.A / 255 + 1, tint.R * tint.A / 255 + 1);
        var four = Vector64.Create((ushort)blue, (ushort)green, (ushort)red, (ushort)(tint.A + 1));
        return Vector128.Create(four, four);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void DrawRow(uint* from, uint* to, int count, Vector128<ushort> factors)
    {
        var isWhole = factors == Vector128.Create((ushort)256);
        for (; count >= 4; count -= 4, from += 4, to += 4)
        {
            var four = Vector128.Load(from);
            // Wholly transparent pixels would change nothing, so the canvas isn't even read.
            if (four == Vector128<uint>.Zero)
                continue;
            // Where all four stay opaque, nothing beneath shows through and blending can be left
            // out.
            var isOpaque = factors[3] == 256 && (four & Opaque) == Opaque;
            (
                !isOpaque ? Blend(four, Vector128.Load(to), factors)
                : isWhole ? four
                : Tint(four, factors)
            ).Store(to);
        }
        // The last one to three go singly, as a load or store of four would reach past the row's
        // end.
        for (; count > 0; count--, from++, to++)
            *to = Blend(Vector128.CreateScalar(*from), Vector128.CreateScalar(*to), factors).ToScalar();
    }

    /// <summary>Each pixel is mixed from the four of the picture that lie around its place.</summary>
    public void DrawTurned(Raster picture, in Matrix3x2 toPixels, byte alpha)
    {
        // A matrix without an inverse squeezes the picture to a line or a point, which covers
        // nothing.
        if (!Matrix3x2.Invert(toPixels, out var toPicture))
            return;
        var (width, height) = (picture.ImageWidth, picture.ImageHeight);
        var area = SKRectI.Intersect(PixelAreas.Around(new(0, 0, width, height), toPixels, margin: 1), _clip);
        // How far the place in the picture moves for one canvas pixel to the right.
        var (stepX, stepY) = ((long)(toPicture.M11 * One), (long)(toPicture.M12 * One));
        var factors = Vector128.Create((ushort)(alpha + 1));
        for (var y = area.Top; y < area.Bottom; y++)
        {
            // Places of pixels are those of their middles.
            var start = Vector2.Transform(new(area.Left + 0.5f, y + 0.5f), toPicture) - new Vector2(0.5f);
            var (first, end) = (0f, (float)area.Width);
            Narrow(start.X, toPicture.M11, width, ref first, ref end);
            Narrow(start.Y, toPicture.M12, height, ref first, ref end);
            var (x, stop) = ((int)MathF.Ceiling(first), (int)MathF.Ceiling(end));
            // Computed anew for each row, so rounding errors of the steps don't add up from row to
            // row.
            var (placeX, placeY) = ((long)(start.X * One) + x * stepX, (long)(start.Y * One) + x * stepY);
            var to = _pixels + y * _rowLength + area.Left;
            for (; x < stop - 1; x += 2, placeX += 2 * stepX, placeY += 2 * stepY)
            {
                var one = FourAround(picture, placeX, placeY);
                var other = FourAround(picture, placeX + stepX, placeY + stepY);
                if ((one.Upper | one.Lower | other.Upper | other.Lower) == 0)
                    continue;
                // Mix gives its pixel twice, so the lower half can come from one and the upper
                // half from the other.
                var over = Vector128.ConditionalSelect(
                    Vector128.Create(ulong.MaxValue, 0).AsUInt16(),
                    Mix(one, placeX, placeY),
                    Mix(other, placeX + stepX, placeY + stepY)
                );
                *(ulong*)(to + x) = Lay(over, *(ulong*)(to + x), factors);
            }
            // With an odd count one pixel is left; it is read and written alone, to leave its
            // right neighbour untouched.
            if (x < stop && FourAround(picture, placeX, placeY) is var last && (last.Upper | last.Lower) != 0)
                to[x] = (uint)Lay(Mix(last, placeX, placeY), to[x], factors);
        }
    }

    // Leaves the part of a row that is less than one pixel away from the picture.
    private static void Narrow(float start, float step, int length, ref float first, ref float end)
    {
        if (step == 0)
        {
            // The place is the same all along the row, so either the whole row counts or none of
            // it.
            if (start <= -1 || start >= length)
                end = first;
            return;
        }
        // Solves start + step * x for -1 and for length; a negative step swaps the two. With start
        // -3, step 0.5 and length 10, x runs from 4 up to but not including 26.
        var (one, other) = ((-1 - start) / step, (length - start) / step);
        first = MathF.Max(first, MathF.Min(one, other));
        end = MathF.Min(end, MathF.Max(one, other));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static (ulong Upper, ulong Lower) FourAround(Raster picture, long placeX, long placeY)
    {
        var (column, row) = ((int)(placeX >> 16), (int)(placeY >> 16));
        // As uint, a negative number becomes huge, so one comparison covers both ends. The quick
        // way below needs the next column and row to exist too.
        if ((uint)column >= (uint)(picture.ImageWidth - 1) || (uint)row >= (uint)(picture.ImageHeight - 1))
            return (TwoAtEdge(picture, column, row), TwoAtEdge(picture, column, row + 1));
        var from = (uint*)picture.Pixels + row * picture.ImageWidth + column;
        return (*(ulong*)from, *(ulong*)(from + picture.ImageWidth));
    }

    // Beside the picture all is transparent, which makes its edges smooth.
    private static ulong TwoAtEdge(Raster picture, int column, int row) =>
        At(picture, column, row) | (ulong)At(picture, column + 1, row) << 32;

    private static uint At(Raster picture, int column, int row) =>
        (uint)column < (uint)picture.ImageWidth && (uint)row < (uint)picture.ImageHeight
            ? ((uint*)picture.Pixels)[row * picture.ImageWidth + column]
            : 0;

    /// <returns>The same pixel twice.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ushort> Mix((ulong Upper, ulong Lower) four, long placeX, long placeY)
    {
        const ulong Each = 0x0001_0001_0001_0001;
        // The upper 8 bits of the fraction are the weights: at 1.25, right is 64, so the left
        // pixel counts 192 and the right one 64. Weights add up to 256, and 255 * 256 still fits
        // into a ushort.
        var (right, down) = ((ulong)(byte)(placeX >> 8), (ushort)(byte)(placeY >> 8));
        var two =
            Widen(four.Upper) * Vector128.Create((ushort)(256 - down)) + Widen(four.Lower) * Vector128.Create(down);
        two = (two >> 8) * Vector128.Create((256 - right) * Each, right * Each).AsUInt16();
        // Swapping the halves and adding sums the left and right pixel in both halves.
        return (two + Vector128.Shuffle(two.AsUInt64(), Vector128.Create(1ul, 0)).AsUInt16()) >> 8;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static ulong Lay(Vector128<ushort> over, ulong under, Vector128<ushort> factors)
    {
        var both = Blend(over, Widen(under), factors);
        return Vector128.Narrow(both, both).AsUInt64().ToScalar();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ushort> Widen(ulong two) =>
        Vector128.WidenLower(Vector128.CreateScalarUnsafe(two).AsByte());

    private static Vector128<uint> Opaque => Vector128.Create(0xFF000000);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<uint> Tint(Vector128<uint> colors, Vector128<ushort> factors)
    {
        var (low, high) = Vector128.Widen(colors.AsByte());
        return Vector128.Narrow((low * factors) >> 8, (high * factors) >> 8).AsUInt32();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<uint> Blend(Vector128<uint> over, Vector128<uint> under, Vector128<ushort> factors)
    {
        var (overLow, overHigh) = Vector128.Widen(over.AsByte());
        var (underLow, underHigh) = Vector128.Widen(under.AsByte());
        return Vector128.Narrow(Blend(overLow, underLow, factors), Blend(overHigh, underHigh, factors)).AsUInt32();
    }

    // Two pixels, each of four channels of which alpha is the last.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ushort> Blend(Vector128<ushort> over, Vector128<ushort> under, Vector128<ushort> factors)
    {
        over = (over * factors) >> 8;
        var alpha = Vector128.Shuffle(over, Vector128.Create((ushort)3, 3, 3, 3, 7, 7, 7, 7));
        // An alpha of 0 keeps what is beneath (times 256, shifted by 8), one of 255 removes it. As
        // no colour exceeds its alpha, the sum stays within 255: 128 over 255 gives 128 + (255 *
        // 128 >> 8) = 255. A larger sum would wrap around when narrowed to bytes.
        return over + ((under * (Vector128.Create((ushort)256) - alpha)) >> 8);
    }
}
