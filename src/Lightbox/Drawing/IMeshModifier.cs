namespace Lightbox;

/// <summary>A component that changes the triangles of the graphic beside it, after the graphic has built them.</summary>
public interface IMeshModifier
{
    void ModifyMesh(MeshBuilder mesh);
}
