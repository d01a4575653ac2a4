using Lexaloo.Common.Text;

namespace Lexaloo.People;

/// <summary>Stands beside the view model of a talk, and has its field grow with the text.</summary>
public sealed class ChatInputHelper : Component
{
    private float _height;
    private float _lineHeight;

    [Set, RequireField]
    public TextField? ChatInputField { get; set; }

    /// <summary>Of the field's box.</summary>
    [Set, RequireField]
    public LayoutElement? ChatFooter { get; set; }

    /// <summary>With more, the text moves inside the field.</summary>
    [Set]
    public int MaxLineCount { get; set; } = 3;

    public bool IsInputEmpty => VisibleText.Clean(ChatInputField?.Text ?? "").Length == 0;

    public string Text => ChatInputField!.Text.Trim();

    /// <summary>The player can write without a touch.</summary>
    public void Select() => ChatInputField!.Select();

    /// <summary>With a sticker chosen, or none, the player writes on.</summary>
    public async Task SelectAfter(DialogController stickers)
    {
        await stickers.WhenAnimatingOut;
        if (this.IsAlive())
            Select();
    }

    /// <summary>The text is sent, and the next one may follow at once.</summary>
    public void Clear()
    {
        ChatInputField!.Text = "";
        Select();
    }

    protected override void OnStarted()
    {
        _height = ChatFooter!.PreferredHeight ?? 0;
        _lineHeight = ChatInputField!.Display!.PreferredSize("X").Y;
        ChatInputField.Changed.Raised += OnValueChanged;
        // Whoever has nothing to send yet goes on writing.
        ChatInputField.Submitted.Raised += _ => ChatInputField.Select();
    }

    private void OnValueChanged(string value)
    {
        var display = ChatInputField!.Display!;
        var lines = MathF.Round(display.PreferredSize(value, display.Box!.Area.Width).Y / _lineHeight);
        ChatFooter!.PreferredHeight = _height + (Math.Clamp(lines, 1, MaxLineCount) - 1) * _lineHeight;
        Object.Get<IChatInputHelperContainer>()?.OnInputUpdated(value);
    }
}
