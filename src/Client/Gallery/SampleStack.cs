using System.Numerics;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client.Gallery;

/// <summary>Opens dialogs over each other, each before a camera of its own.</summary>
public sealed class SampleStack : Component
{
    private const float Distance = 18;
    private const float OpenSeconds = 0.3f;

    private readonly List<SceneObject> _open = [];

    [Set]
    public SceneObject? Dialog { get; set; }

    protected override void OnStarted()
    {
        Object.Find("Open")!.Get<BasicButton>()!.OnTap.Raised += Open;
        Open();
        Open();
    }

    private void Open()
    {
        if (Dialog is null)
            return;
        var dialog = Dialog.Clone(Object);
        _open.Add(dialog);
        dialog.Name = $"Dialog{_open.Count}";
        dialog.Place.LocalPosition = new Vector3(Distance * _open.Count, 0, 0);
        dialog.Find("Camera")!.Get<Camera>()!.Depth = _open.Count;
        dialog.Find("More")!.Get<BasicButton>()!.OnTap.Raised += Open;
        dialog.Find("Close")!.Get<BasicButton>()!.OnTap.Raised += () =>
        {
            _open.Remove(dialog);
            dialog.Destroy();
        };

        var panel = dialog.Find("Panel")!;
        panel.Box!.AnchoredPosition = new Vector2(0, 40 - 20 * _open.Count);
        panel.Place.ScaleTo(1, OpenSeconds).Ease(Ease.OutBack).From(new Vector3(0.7f));
        panel.Get<Group>()!.FadeTo(1, OpenSeconds / 2).From(0f);
        dialog.Find("Dim")!.Get<Group>()!.FadeTo(1, OpenSeconds).From(0f);
    }
}
