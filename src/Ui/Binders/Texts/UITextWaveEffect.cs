using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets a wave run through the letters of the text beside it.</summary>
public sealed class UITextWaveEffect : MeshEffect, IStep
{
    [Set]
    public float Speed { get; set; } = 2;

    /// <summary>How far a letter rises and sinks.</summary>
    [Set]
    public float Magnitude { get; set; } = 10;

    /// <summary>How much later the wave reaches what stands further right.</summary>
    [Set]
    public float Jitter { get; set; } = 0.01f;

    public override void ModifyMesh(MeshBuilder mesh)
    {
        var phase = (float)(Clock.Now * Speed % Math.Tau);
        foreach (ref var vertex in mesh.Vertices)
            vertex.Position.Y += Magnitude * MathF.Sin(phase + Jitter * vertex.Position.X);
    }

    void IStep.Step() => Graphic?.MarkShape();
}
