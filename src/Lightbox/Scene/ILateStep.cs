namespace Lightbox;

/// <summary>Called every frame after all steps, routines and tweens, before the layout.</summary>
public interface ILateStep
{
    void LateStep();
}
