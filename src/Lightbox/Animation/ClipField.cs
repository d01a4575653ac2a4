/*
 * Names something a clip can move and holds three functions for it: one finds the owner on an
 * object, the others read and write the owner's value. TryParse takes a field of objects from the
 * fixed table or builds one for a component's member. Callers ask OwnerOn first and hand its
 * result to Read and Write, which count on that kind of owner. Values travel as plain objects,
 * made from text by ReadValue and blended by Fade and Between according to their type.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Lightbox.Templates;

namespace Lightbox;

/// <summary>
/// What a track moves: "pos", "turn", "scale", "size" and "active" of an object, as templates write them, or a field of
/// one of its components, such as "Picture.color".
/// </summary>
[Written("pos, turn, scale, size, active, or a component's field such as Picture.color")]
public sealed class ClipField : IParsable<ClipField>
{
    /// <summary>
    /// Fade knows angles by this name. From 350 to 10 the remainder of 340 is -20, so halfway gives
    /// 10 - 20 * 0.5 = 0 and not 180. Keys within a clip go through Between instead, so they can
    /// turn the long way or several times around.
    /// </summary>
    private const string Turn = "turn";

    private static readonly ClipField[] OfObjects =
    [
        OfObject(
            "pos",
            static item => item.Box?.AnchoredPosition ?? Flat(item.Place.LocalPosition),
            static (item, value) =>
            {
                // Without a box the depth is kept: (5, 6) written to an object at depth 3 gives
                // (5, 6, 3).
                if (item.Box is { } box)
                    box.AnchoredPosition = value;
                else
                    item.Place.LocalPosition = new(value, item.Place.LocalPosition.Z);
            }
        ),
        OfObject(
            Turn,
            static item => item.Place.LocalEuler.Z,
            static (item, value) => item.Place.LocalEuler = item.Place.LocalEuler with { Z = value }
        ),
        OfObject(
            "scale",
            static item => Flat(item.Place.LocalScale),
            static (item, value) => item.Place.LocalScale = new(value, item.Place.LocalScale.Z)
        ),
        OfObject(
            "size",
            static item => item.Box?.SizeDelta ?? default,
            static (item, value) =>
            {
                // Without a box the size reads as zero and writing it does nothing.
                if (item.Box is { } box)
                    box.SizeDelta = value;
            }
        ),
        OfObject("active", static item => item.Active, static (item, value) => item.Active = value),
    ];

    private readonly Func<SceneObject, StageItem?> _owner;
    private readonly Func<StageItem, object?> _read;
    private readonly Action<StageItem, object?> _write;

    private ClipField(
        string name,
        Type type,
        Func<SceneObject, StageItem?> owner,
        Func<StageItem, object?> read,
        Action<StageItem, object?> write
    ) => (Name, Type, _owner, _read, _write) = (name, type, owner, read, write);

    public string Name { get; }

    /// <summary>Of its values.</summary>
    public Type Type { get; }

    public static ClipField Parse(string text, IFormatProvider? provider = null) =>
        TryParse(text, provider, out var field) ? field : throw new FormatException($"\"{text}\" is no field.");

    public static bool TryParse(
        [NotNullWhen(true)] string? text,
        IFormatProvider? provider,
        [MaybeNullWhen(false)] out ClipField result
    )
    {
        result = null;
        if (text is null)
            return false;
        // The table's own entry is returned, so "TURN" still has the name that Fade compares with.
        result = Array.Find(OfObjects, one => one.Name.Equals(text, StringComparison.OrdinalIgnoreCase));
        if (result is not null)
            return true;
        if (
            text.Split('.') is not [var component, var name]
            || TypeIndex.Find(component, typeof(Component)) is not { } type
        )
            return false;
        // Where several members share the name apart from case, the last one counts.
        var member = Array.FindLast(Settable.Of(type), one =>
            one.Name.Equals(name, StringComparison.OrdinalIgnoreCase)
        );
        // Keys are written as text, so a member whose type cannot be read from text is no field.
        if (member is null || !TemplateText.CanRead(member.Type))
            return false;
        result = new(text, member.Type, item => item.Get(type), member.Read, member.Write);
        return true;
    }

    /// <summary>A value of this field; none when the text is no such value.</summary>
    internal object? ReadValue(string text)
    {
        // A float? member takes the same text as a float one; null is left to mean that the text
        // was no value.
        var type = Nullable.GetUnderlyingType(Type) ?? Type;
        // One number stands for both.
        if (type == typeof(Vector2) && TemplateText.Numbers(text) is [var both])
            return new Vector2(both);
        return TemplateText.Read(type, text);
    }

    /// <summary>What has this field on an object; none when it lacks the component.</summary>
    internal StageItem? OwnerOn(SceneObject item) => _owner(item);

    internal object? Read(StageItem owner) => _read(owner);

    internal void Write(StageItem owner, object? value) => _write(owner, value);

    /// <summary>On the way from one pose to another, angles go the shorter way around.</summary>
    internal object? Fade(object? from, object? to, float share) =>
        Name == Turn && (from, to) is (float a, float b)
            ? b + MathF.IEEERemainder(a - b, 360) * (1 - share)
            : Between(from, to, share);

    /// <summary>A value on the way, where there is one; else the first until the way has been gone.</summary>
    internal static object? Between(object? from, object? to, float share) =>
        (from, to) switch
        {
            (float a, float b) => Blend.Number.Between(a, b, share),
            (int a, int b) => Blend.Count.Between(a, b, share),
            (Vector2 a, Vector2 b) => Blend.Flat.Between(a, b, share),
            (Vector3 a, Vector3 b) => Blend.Space.Between(a, b, share),
            (Color a, Color b) => Blend.Shade.Between(a, b, share),
            _ => share < 1 ? from : to,
        };

    /// <summary>
    /// Wraps typed functions for the untyped fields. The object is its own owner, and the value has
    /// to be exactly a T: a boxed int does not unbox to float.
    /// </summary>
    private static ClipField OfObject<T>(string name, Func<SceneObject, T> read, Action<SceneObject, T> write) =>
        new(
            name,
            typeof(T),
            static item => item,
            item => read((SceneObject)item),
            (item, value) => write((SceneObject)item, (T)value!)
        );

    private static Vector2 Flat(Vector3 value) => new(value.X, value.Y);
}
