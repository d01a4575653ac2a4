using System.Numerics;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>A panel over the dimmed screen. It is out of the way as soon as it is closed, and then fades.</summary>
internal sealed class Dialog
{
    private const float OpenSeconds = 0.28f;
    private const float CloseSeconds = 0.12f;

    private readonly SceneObject _layer;
    private readonly Group _dim;
    private bool _isClosed;

    public Dialog(SceneObject parent, string template)
    {
        _layer = Assets.Make("table/Dialog", parent);
        _dim = _layer.Find("Dim")!.Get<Group>()!;
        Panel = Assets.Make(template, _layer);
        _dim.FadeTo(1, OpenSeconds).From(0f);
        Panel.Get<Group>()!.FadeTo(1, OpenSeconds / 2).From(0f);
        Panel.Place.ScaleTo(1, OpenSeconds).Ease(Ease.OutBack).From(new Vector3(0.85f));
    }

    public SceneObject Panel { get; }

    public Action? Closed { get; init; }

    /// <summary>Paper flies behind the panel, which stays readable.</summary>
    public void Celebrate() => Assets.Make("table/Confetti", _layer).Order = Panel.Order;

    /// <summary>Closes it with that button, and goes on.</summary>
    public void On(string button, Action? action = null) => CloseWith(Panel.ButtonOf(button), action);

    /// <summary>Closes it with the back key and with a touch beside the panel too.</summary>
    public void OnDismissed(Action? action = null) => CloseWith(_layer.ButtonOf("Dim"), action);

    public void CloseWith(BasicButton button, Action? action) =>
        button.OnTap.Raised += () =>
        {
            if (_isClosed)
                return;
            Close();
            action?.Invoke();
        };

    public void Close()
    {
        if (_isClosed)
            return;
        _isClosed = true;
        Closed?.Invoke();
        var panel = Panel.Get<Group>()!;
        _dim.BlocksTouches = panel.BlocksTouches = false;
        _dim.FadeTo(0, CloseSeconds);
        panel.FadeTo(0, CloseSeconds).WhenComplete(_layer.Destroy);
    }
}
