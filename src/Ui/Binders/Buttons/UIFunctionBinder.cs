using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Calls functions of the view model each time it binds; beside a button, with each tap.</summary>
public sealed class UIFunctionBinder : UIBinderBase
{
    [Set, BindableProperty(BindableMember.Function)]
    public string[] BindFunctions { get; set; } = [];

    protected internal override bool NeedsBindEvents => Object.Get<BasicButtonBase>() is null;

    protected override void OnBind()
    {
        foreach (var function in BindFunctions)
            SafeInvokeFunction(function);
    }

    protected override void HandlePropertyChanged(object sender, string propertyName) { }
}
