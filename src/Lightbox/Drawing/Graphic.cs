using System.Numerics;

namespace Lightbox;

/// <summary>Whatever shows something within its object's box.</summary>
public abstract class Graphic : Component, IDrawn
{
    private readonly MeshBuilder _mesh = new();
    private bool _meshStale = true;
    private BuiltMesh? _built;
    private int _version;
    private int _materialVersion;

    /// <summary>Multiplies the colours of what is shown.</summary>
    [Set]
    public Color Color
    {
        get;
        set => Change(ref field, value);
    } = Color.White;

    /// <summary>None is the usual one.</summary>
    [Set]
    public Material? Material
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            MarkMaterial();
        }
    }

    [Set]
    public bool Touchable { get; set; } = true;

    /// <summary>Makes the area that can be touched smaller, or larger where it is negative.</summary>
    [Set]
    public Edges TouchPadding { get; set; }

    public virtual Texture? MainTexture => null;

    /// <summary>
    /// Its place among all that the stage shows: the highest lies on top. -1 when its canvas or camera is off, and before
    /// it is first drawn.
    /// </summary>
    public int Depth => Object.Stage?.Composition.DepthOf(this) ?? -1;

    /// <summary>All that it can reach when it is drawn, in its own space.</summary>
    internal virtual Area Reach => Mesh.Reach;

    /// <summary>How many things are painted one by one.</summary>
    internal virtual int Cost => Built.Blocks?.Length ?? Mesh.VertexCount;

    internal virtual bool IsOpaque => false;

    /// <summary>Nothing of it shows, as when it is there for touches only.</summary>
    internal virtual bool IsClear => false;
    internal virtual bool IsSharp => Built is { Blocks: not null } && Built.Texture == Texture.White;

    /// <summary>Its picture, where it is too costly to draw each time.</summary>
    internal BakedLayer? Image { get; set; }

    /// <summary>The depth, and the count of the numbering that gave it.</summary>
    internal (int Depth, int Numbering) Numbered { get; set; }

    int IDrawn.Version => _version;
    int IDrawn.LastIndex { get; set; }
    bool IDrawn.IsOpaque => IsOpaque;
    bool IDrawn.IsSharp => IsSharp;

    /// <summary>Only its triangles, painted as its material says, show what it means.</summary>
    private protected bool IsAltered =>
        Material is { Shader: not Shader.Plain } || Object.Get<IMeshModifier>() is not null;

    /// <summary>The triangles as they are now, after all modifiers.</summary>
    internal MeshBuilder Mesh
    {
        get
        {
            if (!_meshStale)
                return _mesh;
            _meshStale = false;
            _mesh.Clear();
            try
            {
                BuildAndModify();
            }
            catch (Exception error)
            {
                // The graphic shows nothing until it changes.
                _mesh.Clear();
                HostLog.Exception(error, this);
            }
            return _mesh;
        }
    }

    /// <summary>What it shows changed: it is built again before it is drawn, at most once a frame.</summary>
    public virtual void MarkShape()
    {
        _meshStale = true;
        MarkLooks();
    }

    /// <summary>The same shape is to be painted in another way.</summary>
    public virtual void MarkMaterial() => MarkLooks();

    public void MarkAll()
    {
        MarkShape();
        MarkMaterial();
    }

    /// <summary>Whether a point within its box belongs to it.</summary>
    public virtual bool IsHit(Vector2 screen, Camera? camera) => true;

    /// <summary>What this graphic means, as triangles in its own space.</summary>
    protected abstract void Build(MeshBuilder mesh);

    protected override void OnBoxChanged() => MarkShape();

    protected override void OnDisabled()
    {
        Image?.Dispose();
        Image = null;
        _built?.Dispose();
        _built = null;
    }

    /// <summary>Comes before it is listed in a frame that draws.</summary>
    internal virtual void Prepare()
    {
        if (Material is not { } material || material.Version == _materialVersion)
            return;
        _materialVersion = material.Version;
        ForgetLooks();
    }

    /// <summary>The short cut to the same picture, where there is one.</summary>
    internal virtual void Draw(Painter painter)
    {
        if (Mesh.Indices.Length > 0 && !Built.Texture.IsDestroyed)
            painter.Mesh(Built);
    }

    void IDrawn.Draw(Painter painter) => Draw(painter);

    private protected void Change<T>(ref T value, T wanted)
    {
        if (EqualityComparer<T>.Default.Equals(value, wanted))
            return;
        value = wanted;
        MarkAll();
    }

    private BuiltMesh Built => _built ??= new(Mesh, MainTexture ?? Texture.White, Material);

    private void MarkLooks()
    {
        ForgetLooks();
        if (Object is { Stage: { } stage })
            stage.MarkChanged();
    }

    private void ForgetLooks()
    {
        _version++;
        _built?.Dispose();
        _built = null;
    }

    private void BuildAndModify()
    {
        Build(_mesh);
        foreach (var component in Object.Components)
        {
            if (component is IMeshModifier modifier && component.IsOn)
                modifier.ModifyMesh(_mesh);
        }
    }
}
