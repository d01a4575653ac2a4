using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Has buttons take a click at once in all states but those in which it costs something.</summary>
public sealed class UICostlySwitchBinder : UIComponentSwitchBinderBase<Costly>
{
    protected override void Process(Costly? component, bool stateMatch) => component?.Enabled = stateMatch;
}
