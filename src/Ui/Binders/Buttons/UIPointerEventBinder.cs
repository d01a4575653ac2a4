using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Calls functions of the view model for what a finger does on its object.</summary>
public sealed class UIPointerEventBinder : UIBinderBase, IPointerClick, IPointerDown, IPointerUp
{
    [Set, BindableProperty(BindableMember.Function)]
    public string OnPointerClick { get; set; } = "";

    [Set, BindableProperty(BindableMember.Function)]
    public string OnPointerDown { get; set; } = "";

    [Set, BindableProperty(BindableMember.Function)]
    public string OnPointerUp { get; set; } = "";

    protected internal override bool NeedsBindEvents => false;

    void IPointerClick.OnPointerClick(PointerEvent e) => SafeInvokeFunction(OnPointerClick);

    void IPointerDown.OnPointerDown(PointerEvent e) => SafeInvokeFunction(OnPointerDown);

    void IPointerUp.OnPointerUp(PointerEvent e) => SafeInvokeFunction(OnPointerUp);

    protected override void OnBind() { }

    protected override void HandlePropertyChanged(object sender, string propertyName) { }
}
