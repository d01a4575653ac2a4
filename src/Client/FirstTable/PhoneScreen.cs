using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>All that the window shows: one screen, a dialog over it, and a short message over both.</summary>
internal sealed class PhoneScreen
{
    private const float FadeSeconds = 0.15f;

    private readonly SceneObject _phone;
    private readonly SceneObject _dialogs;
    private readonly Toast _toast;
    private SceneObject? _shown;
    private Dialog? _dialog;

    public PhoneScreen()
    {
        var root = Assets.Make("table/Screen", null);
        _phone = root.Find("Phone")!;
        _dialogs = root.Find("Dialogs")!;
        _toast = new Toast(root.Find("Toast")!);
    }

    /// <summary>In place of what was there.</summary>
    public SceneObject Show(string template)
    {
        _dialog?.Close();
        _shown?.Destroy();
        _shown = Assets.Make(template, _phone);
        _shown.Add<Group>().FadeTo(1, FadeSeconds).From(0f);
        return _shown;
    }

    /// <summary>There is one dialog at a time: the newest counts.</summary>
    public Dialog Open(string template)
    {
        _dialog?.Close();
        return _dialog = new Dialog(_dialogs, template);
    }

    public void Say(string text) => _toast.Say(text);
}
