using System.Numerics;

namespace Lexaloo.People;

/// <summary>The entries of a talk on a screen. Older ones come on the way up.</summary>
public sealed class ChatMessageList : IDisposable
{
    /// <summary>How far from the top older messages are fetched, as a part of all that is there.</summary>
    private const float ScrollLoadAllThreshold = 0.7f;

    private readonly LiteScrollRect _list;
    private readonly ConversationManager _conversations;
    private readonly string _conversationId;
    private readonly Func<IReadOnlyList<ChatUIModelBase>> _read;
    private readonly Action _show;
    private Knowledge? _known;
    private ConversationPollingHelper? _polling;
    private bool _isFetchingOlder;
    private bool _isOver;
    private ConversationMessageResponse? _lastWritten;

    /// <param name="read">Makes the entries anew.</param>
    /// <param name="show">Hands them to the list.</param>
    public ChatMessageList(
        LiteScrollRect list,
        ConversationManager conversations,
        string conversationId,
        Func<IReadOnlyList<ChatUIModelBase>> read,
        Action show
    )
    {
        (_list, _conversations, _conversationId, _read, _show) = (list, conversations, conversationId, read, show);
        _list.OnValueChanged.Raised += OnScrolled;
    }

    /// <summary>From top to bottom.</summary>
    public IReadOnlyList<ChatUIModelBase> Entries { get; private set; } = [];

    /// <summary>It isn't known yet whether anything was ever written.</summary>
    public bool IsAwaited { get; private set; }

    private bool HasOlder => _conversations.GetConversationFromId(_conversationId) is { HasOlderMessages: true };

    /// <summary>Asks the back end for what was written, and goes on while the talk is open.</summary>
    public void Follow()
    {
        _known = _conversations.IsKnown(_conversationId);
        _known.Changed += HandleKnown;
        _conversations.FetchLatestMessages(_conversationId).DoNotAwait(Log<ChatMessageList>.Instance);
        _polling = _conversations.Poll(_conversationId);
    }

    public void Refresh()
    {
        if (_isOver)
            return;
        var isAwaited = _known?.IsAwaited == true;
        var entries = isAwaited ? [] : _read();
        if (HasOlder && entries.Count > 0)
            entries = [new ChatEarlierMessageUIModel(), .. entries];
        if (isAwaited != IsAwaited || !entries.SequenceEqual(Entries))
        {
            IsAwaited = isAwaited;
            Show(entries);
        }
        ShowWritten();
        FetchOlderNearTop();
    }

    /// <summary>The newest text of somebody else.</summary>
    public ChatUIModelBase? NewestOfOthers =>
        Entries.LastOrDefault(static entry => entry.MessageType == ChatPrefabMessageType.OtherPlayerText);

    /// <summary>Its cell, when it is among those drawn.</summary>
    public ChatTextMessageViewModel? FindNewestOfOthers() =>
        NewestOfOthers is { } newest
            ? _list.Object.Below<ChatTextMessageViewModel>().FirstOrDefault(cell => cell.MessageModel == newest)
            : null;

    public void Dispose()
    {
        _isOver = true;
        _known?.Changed -= HandleKnown;
        _polling?.Dispose();
        _list.OnValueChanged.Raised -= OnScrolled;
    }

    private void HandleKnown(object? sender, EventArgs? e) => Refresh();

    private void OnScrolled(Vector2 position) => FetchOlderNearTop();

    private void Show(IReadOnlyList<ChatUIModelBase> entries)
    {
        var toEnd = _list.ContentSize - _list.Offset;
        Entries = entries;
        _show();
        // What comes above moves nothing that is being read.
        if (_isFetchingOlder)
            _list.MoveTo(_list.ContentSize - toEnd);
    }

    /// <summary>What the player adds himself he sees at once, wherever he was reading.</summary>
    private void ShowWritten()
    {
        var unsent = _conversations.GetConversationFromId(_conversationId)?.UnsentMessages;
        if (unsent is not [.., var last] || last == _lastWritten)
            return;
        _lastWritten = last;
        _list.MoveTo(Math.Max(0, _list.ContentSize - _list.ViewportSize));
    }

    private void FetchOlderNearTop()
    {
        var isNearTop =
            _list.ContentSize <= _list.ViewportSize || _list.VerticalNormalizedPosition >= ScrollLoadAllThreshold;
        if (isNearTop && !_isFetchingOlder && !_isOver && Entries.Count > 0 && HasOlder)
            FetchOlder().DoNotAwait(Log<ChatMessageList>.Instance);
    }

    private async Task FetchOlder()
    {
        _isFetchingOlder = true;
        try
        {
            if (!await _conversations.FetchOldMessages(_conversationId))
                return;
        }
        finally
        {
            _isFetchingOlder = false;
        }
        FetchOlderNearTop();
    }
}
