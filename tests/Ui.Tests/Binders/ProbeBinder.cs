/*
 * Records binds and property changes in the order they arrive, and opens the protected reading and
 * calling helpers of its base class to tests.
 */
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

/// <summary>Notes what reaches it.</summary>
public sealed class ProbeBinder : UIBinderBase
{
    public List<string> Heard { get; } = [];

    protected internal override bool NeedsBindEvents => false;

    [Set]
    public PropertyIndexPair Shown { get; set; }

    [Set, BindableProperty(BindableMember.Function, typeof(int))]
    public string Chosen { get; set; } = "";

    [Set, RequireField]
    public SceneObject? Target { get; set; }

    /// <summary>
    /// Runs inside the callback, after the note is added, so a test can act in the middle of a bind
    /// or a change.
    /// </summary>
    public Action? During { get; set; }

    public T? Read<T>(string property, int index = -1) => GetPropertyValue<T>(property, index);

    public void Call(string function, params object?[] parameters) => SafeInvokeFunction(function, parameters);

    protected override void OnBind()
    {
        Heard.Add("bind");
        During?.Invoke();
    }

    protected override void HandlePropertyChanged(object sender, string propertyName)
    {
        Heard.Add(propertyName);
        During?.Invoke();
    }
}
