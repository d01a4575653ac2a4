using Lexaloo.Common.Text;

namespace Lexaloo.People;

/// <summary>Stands beside the view model of a talk, and has its field grow with the text.</summary>
public sealed class ChatInputHelper : Component
{
    private float _height;
    private float _lineHeight;
    private string _conversationId = "";
    private ChatUIManager? _talks;

    [Set, RequireField]
    public TextField? ChatInputField { get; set; }

    /// <summary>Of the field's box.</summary>
    [Set, RequireField]
    public LayoutElement? ChatFooter { get; set; }

    /// <summary>With more, the text moves inside the field.</summary>
    [Set]
    public int MaxLineCount { get; set; } = 3;

    public bool IsInputEmpty => VisibleText.Clean(ChatInputField?.Text ?? "").Length == 0;

    /// <summary>The player can write without a touch, if he may write here.</summary>
    public void Select()
    {
        if (ChatInputField!.Object.IsActive)
            ChatInputField.Select();
    }

    /// <summary>With a sticker chosen, or none, the player writes on.</summary>
    public async Task SelectAfter(DialogController stickers)
    {
        await stickers.WhenAnimatingOut;
        if (this.IsAlive())
            Select();
    }

    /// <summary>Has the text sent, if there is any. Either way the player writes on.</summary>
    public void Send(Action<string> send)
    {
        if (!IsInputEmpty)
        {
            // The message is stored before the field forgets it.
            send(ChatInputField!.Text.Trim());
            ChatInputField.Text = "";
        }
        Select();
    }

    protected override void OnStarted()
    {
        _height = ChatFooter!.PreferredHeight ?? 0;
        _lineHeight = ChatInputField!.Display!.PreferredSize("X").Y;
        ChatInputField.Changed.Raised += OnValueChanged;
        FitHeight(ChatInputField.Text);
    }

    /// <summary>
    /// The field begins with what the player has left unsent in that talk. As he isn't typing, nobody is told that he is.
    /// </summary>
    public void Enter(string conversationId, ChatUIManager talks)
    {
        _talks = null;
        ChatInputField!.Text = talks.GetUnsent(conversationId);
        (_conversationId, _talks) = (conversationId, talks);
    }

    private void OnValueChanged(string value)
    {
        FitHeight(value);
        if (_talks is null)
            return;
        _talks.KeepUnsent(_conversationId, value);
        Object.Get<IChatInputHelperContainer>()?.OnInputUpdated(value);
    }

    private void FitHeight(string value)
    {
        var display = ChatInputField!.Display!;
        var lines = MathF.Round(display.PreferredSize(value, display.Box!.Area.Width).Y / _lineHeight);
        ChatFooter!.PreferredHeight = _height + (Math.Clamp(lines, 1, MaxLineCount) - 1) * _lineHeight;
    }
}
