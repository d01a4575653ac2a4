namespace Lightbox;

/// <summary>Called every frame while the component is on, from the frame on in which it has started.</summary>
public interface IStep
{
    void Step();
}
