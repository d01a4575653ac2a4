using System.Numerics;
using Lightbox.Typesetting;

namespace Lightbox;

/// <summary>Shows a text in its box. What is too long shrinks as far as it may, then is cut.</summary>
public abstract class TextGraphic : Graphic, IMeasured
{
    /// <summary>Stands in descriptions behind a text that is cut.</summary>
    public const string CutMark = "[cut]";

    private SetText _set;
    private TextSheet? _sheet;
    private Action<TextGraphic>? _beforeRender;

    [Set]
    public string Text
    {
        get;
        set => ChangeText(ref field, value ?? "");
    } = "";

    /// <summary>Without one, the text has the first of the shipped fonts.</summary>
    [Set]
    public FontAsset? Font
    {
        get;
        set => ChangeText(ref field, value);
    }

    [Set]
    public float Size
    {
        get;
        set => ChangeText(ref field, Math.Max(value, 0.1f));
    } = 14;

    /// <summary>How small the text may get to fit; 0 when it may not shrink.</summary>
    [Set]
    public float SmallestSize
    {
        get;
        set => ChangeText(ref field, value);
    }

    [Set]
    public Align Align
    {
        get;
        set => ChangeText(ref field, value);
    }

    [Set]
    public bool Wrap
    {
        get;
        set => ChangeText(ref field, value);
    }

    /// <summary>Tags such as &lt;b&gt; style the text instead of being shown.</summary>
    [Set]
    public bool Rich
    {
        get;
        set => ChangeText(ref field, value);
    } = true;

    [Set]
    public Overflow Overflow
    {
        get;
        set => ChangeText(ref field, value);
    }

    [Set]
    public Color Outline
    {
        get;
        set => ChangeText(ref field, value);
    } = Color.Clear;

    /// <summary>How far the outline reaches out of the letters.</summary>
    [Set]
    public float OutlineWidth
    {
        get;
        set => ChangeText(ref field, value);
    } = 1;

    /// <summary>The one in which the text is written.</summary>
    public FontAsset ActualFont => Font ?? Stage.Current.Texts.Font;

    /// <summary>The linked parts of the text, in its order.</summary>
    public IReadOnlyList<TextLink> Links => Layout.Links;

    /// <summary>Lines that show.</summary>
    public int LineCount => Layout.Lines.Length;

    /// <summary>There is more of it than its box has room for.</summary>
    public bool IsCut => Array.Exists(Layout.Lines, static line => line.Line.GoesOn);

    /// <summary>Comes each frame just before the text may be drawn, while anybody listens.</summary>
    public event Action<TextGraphic>? BeforeRender
    {
        add
        {
            _beforeRender += value;
            Stage.Current.Texts.Watch(this);
        }
        remove => _beforeRender -= value;
    }

    public override Texture? MainTexture => IsMesh ? Sheet.Texture : null;

    /// <summary>How far the text is moved from where it belongs, to the right and down.</summary>
    internal Vector2 Scroll
    {
        get;
        set => Change(ref field, value);
    }

    internal override Area Reach =>
        IsMesh ? base.Reach : AreaOf(Layout.Picture.Bounds, Outline.A > 0 ? OutlineWidth : 0);
    internal override bool IsSharp => true;
    internal override int Cost => IsMesh ? base.Cost : 0;
    internal bool IsWatched => _beforeRender is not null && !IsDestroyed;

    internal TextLayout Layout => Typesetter.Set(ref _set, Text, ActualFont, Rich, Frame);

    private static Typesetter Typesetter => Stage.Current.Texts.Typesetter;
    private TextFrame Frame =>
        Box?.Area is { } area
            ? new TextFrame(Size, area.Width, area.Height, SmallestSize, Wrap, Overflow, Align)
            : new TextFrame(Size);

    // Whoever changes the triangles needs them.
    private bool IsMesh => Object.Get<IMeshModifier>() is not null;

    private TextSheet Sheet
    {
        get
        {
            var color = Color with { A = 255 };
            if (_sheet?.Layout == Layout && _sheet.Color == color)
                return _sheet;
            _sheet?.Texture.Destroy();
            return _sheet = new TextSheet(Layout, color);
        }
    }

    /// <summary>How large this or another text wants to be, in lines of some width.</summary>
    public Vector2 PreferredSize(string? text = null, float width = float.PositiveInfinity)
    {
        var frame = new TextFrame(Size, width, Wrap: float.IsFinite(width), Overflow: Overflow.Show);
        return Typesetter.Set(text ?? Text, ActualFont, Rich, frame).Size;
    }

    public Measure Measure(int axis) =>
        new(
            Preferred: axis == 0
                ? PreferredSize().X
                : PreferredSize(null, Wrap ? Box!.Area.Width : float.PositiveInfinity).Y
        );

    /// <summary>The number of the link that a camera, or none for an overlay, shows at a point; -1 for none.</summary>
    public int LinkAt(Vector2 screen, Camera? camera)
    {
        if (Box?.TryLocalPoint(screen, camera, out var point) != true)
            return -1;
        var character = Layout.CharacterAt(ToLayout(point));
        return Array.FindIndex(Layout.Links, link => link.Start <= character && character < link.End);
    }

    internal void TellBeforeRender() => Listeners.Call(_beforeRender, this);

    internal override void Draw(Painter painter)
    {
        if (IsMesh)
        {
            base.Draw(painter);
            return;
        }
        var picture = Layout.Picture;
        var canvas = painter.From(Corner);
        if (Outline.A > 0 && OutlineWidth > 0)
            picture.Outline(canvas, Outline, OutlineWidth, painter.Alpha * Color.A / 255f);
        picture.Fill(canvas, Color, painter.Alpha);
        foreach (var (emoji, place) in picture.Pictures)
            painter.Image(emoji, new(0, 0, emoji.Width, emoji.Height), AreaOf(place), Color.White with { A = Color.A });
    }

    /// <summary>Four vertices for each character that shows, in the order of the text.</summary>
    protected override void Build(MeshBuilder mesh) => Sheet.AddTo(mesh, Corner, Color);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        MarkAll();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        _sheet?.Texture.Destroy();
        _sheet = null;
    }

    private Vector2 Corner => Box?.Area is { } area ? new(area.X + Scroll.X, area.Top - Scroll.Y) : default;

    internal Vector2 ToLayout(Vector2 point) => new(point.X - Corner.X, Corner.Y - point.Y);

    private Area AreaOf(SkiaSharp.SKRect part, float margin = 0) =>
        new(
            Corner.X + part.Left - margin,
            Corner.Y - part.Bottom - margin,
            part.Width + margin * 2,
            part.Height + margin * 2
        );

    private void ChangeText<T>(ref T value, T wanted)
    {
        if (EqualityComparer<T>.Default.Equals(value, wanted))
            return;
        Change(ref value, wanted);
        if (Object?.Box is { } box)
            LayoutPass.Mark(box);
    }
}
