using Lightbox.Templates;

namespace Lightbox;

/// <summary>How one field of one object changes in a clip.</summary>
public sealed class ClipTrack : IRecord
{
    private object?[] _values = [];

    /// <summary>Leads from the object that plays the clip to the one that moves; empty for that object itself.</summary>
    [Set]
    public string Path { get; set; } = "";

    [Set]
    public ClipField? Field { get; set; }

    [Set]
    public List<ClipKey> Keys { get; set; } = [];

    /// <summary>Of all keys that name none.</summary>
    [Set]
    public Ease Ease { get; set; } = Ease.Linear;

    /// <summary>Has no mistakes.</summary>
    internal bool IsSound => _values.Length > 0;

    internal float Length => Keys.Count == 0 ? 0 : Keys[^1].Time;

    string? IRecord.Complete()
    {
        if (Field is null || Keys.Count == 0)
            return "a track needs a field and keys";
        _values = new object?[Keys.Count];
        for (var i = 0; i < _values.Length; i++)
        {
            _values[i] = Field.ReadValue(Keys[i].Value);
            if (_values[i] is null)
                return $"\"{Keys[i].Value}\" should be {TemplateText.Explain(Field.Type)}";
            if (i > 0 && Keys[i].Time < Keys[i - 1].Time)
                return $"the key at {Keys[i].Time} comes too late";
        }
        return null;
    }

    internal object? At(float seconds)
    {
        var next = Keys.FindIndex(key => key.Time > seconds);
        if (next <= 0)
            return _values[next < 0 ? ^1 : 0];
        var (from, to) = (Keys[next - 1], Keys[next]);
        var whole = to.Time - from.Time;
        var ease = new Easing(to.Ease == Ease.Unset ? Ease : to.Ease, Easing.DefaultOvershoot, 0);
        return ClipField.Between(_values[next - 1], _values[next], ease.At((seconds - from.Time) / whole, whole));
    }

    /// <summary>Where the track leads from an object; none when there is nothing.</summary>
    internal SceneObject? Find(SceneObject root) => Path == "" ? root : root.Find(Path);
}
