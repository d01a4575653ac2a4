using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Says what a button is for in this state, so that keys know whether to tap it.</summary>
public sealed class UIPurposeSwitchBinder : UIComponentSwitchBinderBase<BasicButtonBase>
{
    private ButtonPurpose? _other;

    [Set]
    public ButtonPurpose Purpose { get; set; }

    protected override void Process(BasicButtonBase? component, bool stateMatch)
    {
        if (component is null)
            return;
        _other ??= component.Purpose;
        component.Purpose = stateMatch ? Purpose : _other.Value;
    }
}
