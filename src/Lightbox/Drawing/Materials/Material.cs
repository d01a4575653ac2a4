/*
 * Holds a shader and a list of values looked up by name. The public `Set` overloads wrap their
 * argument in a `MaterialValue` and pass it to the private one, which raises `Version` on a real
 * change. `Graphic.Prepare` compares that count with the one it last saw and drops its built mesh
 * when they differ.
 */
using System.Numerics;

namespace Lightbox;

/// <summary>
/// How graphics are coloured: a shader, and the values that it reads by name. Graphics share it unless they take a copy
/// of their own.
/// </summary>
public sealed class Material : StageItem
{
    public override string Name { get; set; } = "";

    [Set]
    public Shader Shader
    {
        get;
        set
        {
            field = value;
            MarkChanged();
        }
    }

    /// <summary>
    /// Changes made directly to this list don't raise `Version`; those made through `Set` do.
    /// </summary>
    [Set]
    public List<MaterialValue> Values { get; set; } = [];

    /// <summary>Counts its changes.</summary>
    internal int Version { get; private set; } = 1;

    public void Set(string name, Color color) => Set(new() { Name = name, Color = color });

    public void Set(string name, Vector4 numbers) => Set(new() { Name = name, Numbers = numbers });

    /// <summary>
    /// The number fills all four components.
    /// </summary>
    public void Set(string name, float number) => Set(name, new Vector4(number));

    /// <param name="texture">None takes the value away.</param>
    public void Set(string name, Texture? texture) => Set(new() { Name = name, Texture = texture });

    /// <summary>
    /// Null both for an unknown name and for a value of another kind.
    /// </summary>
    public Color? ColorOf(string name) => Find(name)?.Color;

    public Vector4? NumbersOf(string name) => Find(name)?.Numbers;

    public Texture? TextureOf(string name) => Find(name)?.Texture.OrNull();

    /// <summary>
    /// The list is new but its entries are shared. `Set` replaces entries instead of altering them,
    /// so it leaves the other material alone.
    /// </summary>
    public Material Copy() =>
        new()
        {
            Name = Name,
            Shader = Shader,
            Values = [.. Values],
        };

    public override void Destroy() => IsDestroyed = true;

    private MaterialValue? Find(string name) => Values.Find(value => value.Name == name);

    private void Set(MaterialValue value)
    {
        // One entry per name: a new value replaces the old one whole, even if it is of another
        // kind. An equal one returns early and causes no repaint.
        var index = Values.FindIndex(known => known.Name == value.Name);
        if (index >= 0 && Values[index] == value)
            return;
        if (index >= 0)
            Values[index] = value;
        else
            Values.Add(value);
        MarkChanged();
    }

    private void MarkChanged()
    {
        Version++;
        Stage.MarkCurrentChanged();
    }
}
