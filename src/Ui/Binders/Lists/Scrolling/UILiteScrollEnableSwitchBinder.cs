namespace Lexaloo.Ui;

/// <summary>Lets lists be scrolled in some states only.</summary>
public sealed class UILiteScrollEnableSwitchBinder : UIComponentSwitchBinderBase<LiteScrollRect>
{
    protected override void Process(LiteScrollRect? component, bool stateMatch) => component?.Enabled = stateMatch;
}
