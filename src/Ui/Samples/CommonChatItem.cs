using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A message that is as large as its text wants to be.</summary>
public sealed class CommonChatItem : ViewModelBase
{
    public string Text { get; private set; } = "";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // A list adds the place.
        if (!ValidateArguments(data[..1], out string text))
            return;
        base.InitializeInternal(parent, data);
        Text = text;
        NotifyPropertyChanged(nameof(Text));
        if (Object.Get<TextGraphic>() is { } label)
            Box?.SizeDelta = label.PreferredSize(text);
    }
}
