using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Chooses the text of a <see cref="UILocLabelBinder"/> by the state.</summary>
public sealed class UILocKeySwitchBinder : UIStateBinderBase
{
    [Set]
    public LocKeyObjectPair[] LocKeys { get; set; } = [];

    /// <summary>For all other states. Without one, the label stays as it is.</summary>
    [Set]
    public string DefaultKey { get; set; } = "";

    /// <summary>Without one, that beside it.</summary>
    [Set]
    public UILocLabelBinder? TargetBinder { get; set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        TargetBinder ??= Object.Get<UILocLabelBinder>();
        if (TargetBinder is null)
            Log<UILocKeySwitchBinder>.Warn(
                $"UILocKeySwitchBinder - could not find a UILocBinder component on object: {Name}"
            );
    }

    protected override void OnStateChanged(object stateObject)
    {
        var state = TextOf(stateObject);
        var key = Array.Find(LocKeys, pair => pair.State == state)?.LocKeyString ?? DefaultKey;
        if (TargetBinder.OrNull() is not { } label || key == "" || !label.UseKeyProperty && label.LocKey == key)
            return;
        (label.LocKey, label.UseKeyProperty) = (key, false);
        label.ForceBind();
    }
}
