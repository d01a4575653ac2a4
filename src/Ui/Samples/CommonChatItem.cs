using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A message that is as large as its text wants to be.</summary>
public sealed class CommonChatItem : ViewModelBase
{
    public string Text { get; set; } = "";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // A list adds the place.
        if (
            !(
                data.Length == 2
                    ? ValidateArguments(data, out string text, out int _)
                    : ValidateArguments(data, out text)
            )
        )
        {
            Log<CommonChatItem>.Error("CommonChatItem initialized with invalid arguments.");
            return;
        }
        Text = text;
        NotifyPropertyChanged(nameof(Text));
        if (Object.Get<TextGraphic>() is { } label)
            Box?.SizeDelta = label.PreferredSize(text);
    }
}
