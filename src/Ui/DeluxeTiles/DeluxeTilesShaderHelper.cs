using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Bends the picture beside it by how the tile is carried around.</summary>
public sealed class DeluxeTilesShaderHelper : MeshEffect, ILateStep
{
    // In units of the tile; less than anybody sees.
    private const float Least = 0.05f;

    // A late frame must not throw the spring off.
    private const float LongestStep = 1 / 30f;

    // What only looks different needs no surprise from run to run.
    private static readonly Random Random = new(1);

    private bool _isFirstFrame = true;
    private float _blendSpeed;
    private Vector3 _previousPosition;
    private Vector2 _velocity;
    private float _turbulence;

    // What bends the picture; Z is how much it is stirred.
    private Vector3 _direction;

    [Set]
    public DeluxeTilesShaderType ShaderType { get; set; }

    /// <summary>How fast it comes after.</summary>
    [Set]
    public float BlendSpeed { get; set; } = 12;

    /// <summary>By which share that differs from tile to tile.</summary>
    [Set]
    public float BlendSpread { get; set; } = 0.2f;

    /// <summary>The most that it bends, in its own units.</summary>
    [Set]
    public float LongestDirection { get; set; } = 4;

    [Set]
    public float Stiffness { get; set; } = 5;

    /// <summary>How fast a liquid calms down.</summary>
    [Set]
    public float TurbulenceDecay { get; set; } = 4;

    public void LateStep()
    {
        if (ShaderType == DeluxeTilesShaderType.None)
            return;
        if (_isFirstFrame)
        {
            (_isFirstFrame, _previousPosition) = (false, Place.Position);
            return;
        }
        var seconds = MathF.Min(Clock.Delta, LongestStep);
        var share = Math.Clamp(_blendSpeed * seconds, 0, 1);
        var behind = Place.ToLocal(_previousPosition).AsVector2();
        var adjusted = behind;
        if (ShaderType != DeluxeTilesShaderType.Smear)
        {
            _velocity -= Stiffness * seconds * behind;
            adjusted += _velocity;
        }
        if (adjusted.Length() > LongestDirection)
            adjusted *= LongestDirection / adjusted.Length();
        if (ShaderType == DeluxeTilesShaderType.Liquid)
            _turbulence = MathF.Max(
                MathF.Min(behind.Length(), LongestDirection),
                _turbulence * (1 - Math.Clamp(TurbulenceDecay * seconds, 0, 1))
            );
        if (adjusted.Length() < Least && _velocity.Length() < Least && _turbulence < Least)
            (adjusted, _velocity, _turbulence) = (default, default, 0);
        Change(ref _direction, new(adjusted, _turbulence));
        _previousPosition = Place.ToWorld(new(adjusted * (1 - share), 0));
    }

    public override void ModifyMesh(MeshBuilder mesh)
    {
        if (_direction == default)
            return;
        var (center, half) = (Box!.Area.Center, Box.Area.Size / 2);
        foreach (ref var vertex in mesh.Vertices)
        {
            var at = (vertex.Position.AsVector2() - center) / half;
            var direction = _direction.AsVector2();
            var shift = ShaderType switch
            {
                DeluxeTilesShaderType.Smear => direction * MathF.Max(0, Vector2.Dot(at, Vector2.Normalize(direction))),
                DeluxeTilesShaderType.Jiggle => direction * (at.Y + 1) / 2,
                _ => new Vector2(0, at.X * direction.X + (at.Y + 1) / 4 * _direction.Z),
            };
            vertex.Position += new Vector3(shift, 0);
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _previousPosition = Place.Position;
        _blendSpeed = BlendSpeed * (1 + BlendSpread * (2 * Random.NextSingle() - 1));
    }
}
