using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>All that the window shows: one screen, a dialog over it, and a short message over both.</summary>
internal sealed class PhoneScreen
{
    private const float FadeSeconds = 0.15f;

    private readonly SceneObject _phone;
    private readonly SceneObject _dialogs;
    private readonly Toast _toast;
    private readonly SoundSource _sounds;
    private SceneObject? _shown;
    private Dialog? _dialog;

    public PhoneScreen()
    {
        var root = Assets.Make("table/Screen", null);
        _phone = root.Find("Phone")!;
        _dialogs = root.Find("Dialogs")!;
        _toast = new Toast(root.Find("Toast")!);
        _sounds = root.Get<SoundSource>()!;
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
        // It would lie over the buttons.
        _toast.Hide();
        Play("dialog-open");
        return _dialog = new Dialog(_dialogs, template) { Closed = () => Play("dialog-close") };
    }

    /// <summary>Says why something can't be done.</summary>
    public void Say(string text) => Say(text, "error");

    public void Say(string text, string sound)
    {
        _toast.Say(text);
        Play(sound);
    }

    public void Play(string sound) =>
        Content
            .Load<SoundClip>($"sounds/{sound}")
            .WhenDone(load =>
            {
                if (load.Result is { } clip)
                    _sounds.PlayOneShot(clip);
            });

    /// <summary>Lets all buttons that are there by now be heard.</summary>
    public void GiveSoundToButtons()
    {
        foreach (var button in _shown!.Below<BasicButton>(inactive: true))
        {
            button.SoundIds = [];
            button.OnTap.Raised += () => Play("button-tap");
        }
    }
}
