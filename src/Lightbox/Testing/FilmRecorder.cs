/*
 * Compares the chosen part of the screen with its last picture at every fourth counted frame and
 * saves only the rectangle that differs. The constructor fixes the part, clears old pictures from
 * the folder and subscribes to the stage, whose events then call Look and NoteSound. Lines gather
 * in memory and reach the disk in Dispose, so a recorder that isn't disposed leaves pictures
 * without a list.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lightbox;

/// <summary>
/// Writes down how a part of the screen changes until it is disposed: a picture of whatever is another than before, and a
/// list of when each of them shows and each sound begins.
/// </summary>
public sealed class FilmRecorder : IDisposable
{
    private const string List = "film.txt";
    private const int StageFrames = 4;
    private const int Quality = 80;

    private readonly TestStage _stage;
    private readonly string _folder;
    private readonly SKRectI _part;
    private readonly List<string> _lines = [];
    private SKBitmap? _before;
    private int _frames;
    private int _pictures;

    /// <param name="item">What has to be in the picture.</param>
    public FilmRecorder(TestStage stage, string item, string folder)
    {
        (_stage, _folder) = (stage, folder);
        var area = StageTouch.AreaOf(stage.Find(item));
        // The area counts upwards from the bottom, the picture downwards from the top: with a
        // height of 1000, a Top of 900 becomes 100.
        var top = Display.Height - area.Top;
        _part = SKRectI.Floor(SKRect.Create(area.X, top, area.Width, area.Height));
        Directory.CreateDirectory(folder);
        foreach (var old in Directory.GetFiles(folder, "*.webp"))
            File.Delete(old);
        _stage.Stage.Mixer.Started += NoteSound;
        _stage.Passed += Look;
        // Whoever watches has to follow the finger.
        _stage.DragFrames = 45;
        Look();
    }

    private double Seconds => _frames * TestStage.FrameSeconds;

    public void Dispose()
    {
        _stage.Passed -= Look;
        _stage.Stage.Mixer.Started -= NoteSound;
        _before?.Dispose();
        Note($"seconds {Seconds:0.###}");
        File.WriteAllLines(Path.Combine(_folder, List), _lines);
    }

    private void NoteSound(SoundClip clip) => Note($"sound {Path.GetFileName(clip.Name)} at {Seconds:0.###}");

    private void Look()
    {
        // A frame in which no time passes is neither counted nor pictured, except for the first
        // look from the constructor. The counter grows before the picture is written, so pictures
        // are dated 1, 5 and 9 frames in.
        var isStill = _frames > 0 && _stage.Stage.Time.RealDelta == 0;
        if (isStill || _frames++ % StageFrames != 0)
            return;
        using var screen = Snapshot.Take(_stage.Stage);
        var now = Cut(screen, _part);
        if (ChangeOf(_before, now) is { IsEmpty: false } change)
            Write(now, change);
        _before?.Dispose();
        _before = now;
    }

    /// <summary>
    /// Left and top in the list count from the corner of the recorded part, not of the screen.
    /// </summary>
    private void Write(SKBitmap picture, SKRectI change)
    {
        using var part = Cut(picture, change);
        var name = $"{++_pictures:000}";
        using var file = File.Create(Path.Combine(_folder, $"{name}.webp"));
        part.Encode(file, SKEncodedImageFormat.Webp, Quality);
        Note(
            $"picture {name} at {Seconds:0.###} left {change.Left} top {change.Top} width {change.Width} height {change.Height}"
        );
    }

    private static SKBitmap Cut(SKBitmap whole, SKRectI part)
    {
        var cut = new SKBitmap(part.Width, part.Height, whole.ColorType, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(cut);
        canvas.DrawBitmap(whole, -part.Left, -part.Top, SKSamplingOptions.Default);
        return cut;
    }

    /// <summary>
    /// Takes the string unformatted, so that the machine's culture can't put a decimal comma into
    /// the list.
    /// </summary>
    private void Note(FormattableString line) => _lines.Add(line.ToString(CultureInfo.InvariantCulture));

    // The area begins at even places, since films count in steps of two there.
    private static SKRectI ChangeOf(SKBitmap? before, SKBitmap now)
    {
        if (before is null)
            return now.Info.Rect;
        var change = SKRectI.Empty;
        for (var y = 0; y < now.Height; y++)
        {
            var old = RowOf(before, y);
            var row = RowOf(now, y);
            var first = old.CommonPrefixLength(row);
            if (first == row.Length)
                continue;
            // The search backwards needs no check for the row's start, since the pixel at first is
            // known to differ.
            var last = row.Length - 1;
            while (old[last] == row[last])
                last--;
            // Right and bottom lie one past the change: pixels 7 to 9 in row 5 give left 6, top 4,
            // right 10 and bottom 6.
            var changed = new SKRectI(first & ~1, y & ~1, last + 1, y + 1);
            // A union with the empty rectangle would stretch the change to the corner at 0, 0.
            change = change.IsEmpty ? changed : SKRectI.Union(change, changed);
        }
        return change;
    }

    /// <summary>
    /// Rows may be padded, so RowBytes gives the start and the width gives the length. Pixels have
    /// to be four bytes wide.
    /// </summary>
    private static ReadOnlySpan<uint> RowOf(SKBitmap bitmap, int y) =>
        MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan().Slice(y * bitmap.RowBytes, bitmap.Width * sizeof(uint)));
}
