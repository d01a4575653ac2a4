namespace Lightbox;

/// <summary>Changes the triangles of the graphic beside it for as long as it is on.</summary>
public abstract class MeshEffect : Component, IMeshModifier
{
    public Graphic? Graphic => Object?.Get<Graphic>();

    public abstract void ModifyMesh(MeshBuilder mesh);

    protected override void OnEnabled() => Graphic?.MarkShape();

    protected override void OnDisabled() => Graphic?.MarkShape();

    protected void Change<T>(ref T value, T wanted)
    {
        if (EqualityComparer<T>.Default.Equals(value, wanted))
            return;
        value = wanted;
        Graphic?.MarkShape();
    }
}
