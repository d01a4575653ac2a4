namespace Lexaloo.Ui;

/// <summary>Shows nothing; for looking at whom a binder in its place would listen to.</summary>
public sealed class UIBinderViewer : UIBinderBase
{
    protected override void OnBind() { }

    protected override void HandlePropertyChanged(object sender, string propertyName) { }
}
