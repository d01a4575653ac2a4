using System.Globalization;
using System.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// A message's way to the back end.
public sealed partial class ConversationManager
{
    private const int MostOwnMessages = 50;

    private static readonly TimeSpan FirstPause = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan LongestPause = TimeSpan.FromSeconds(30);

    private CancellationTokenSource _pauses = new();

    public bool HasSomethingToSend => Model.Conversations.Values.Any(HasUnsentMessages);

    /// <param name="gameId">In which the player writes; 0 for none.</param>
    /// <returns>The message, which shows from now on. It is being sent.</returns>
    public ConversationMessageResponse SendNewMessage(
        string id,
        string text,
        MessageType type,
        long gameId = 0,
        string? stickerId = null,
        DailyPuzzleConversationMeta? puzzle = null
    )
    {
        var conversation = GetOrCreateConversation(id);
        var message = new ConversationMessageResponse
        {
            Pid = Player,
            CreationTime = TimeUtils.ServerUnix(),
            Text = text,
            Meta = new()
            {
                Type = new(type),
                GameId = gameId == 0 ? null : gameId,
                StickerId = stickerId,
                DailyPuzzleMeta = puzzle,
                Uid = _chance.NextInt64().ToString("x", CultureInfo.InvariantCulture),
            },
        };
        conversation.UnsentMessages.Add(message);
        if (PartnerIn(conversation) is { IsBot: true })
            Keep(id, message);
        // Who writes agrees. A new device doesn't know that by the last message alone.
        UpdateConversationOptIn(id, true);
        // The player may end the app right now.
        SaveNow().DoNotAwait(Log<ConversationManager>.Instance);
        Announce(conversation);
        SendUnsentMessages();
        ConversationTaxonomy.TrackChatSent(PartnerIn(conversation), text.Length, gameId);
        return message;
    }

    public Task SendNow()
    {
        EndPauses();
        SendUnsentMessages();
        return Task.WhenAny(
            Task.WhenAll(Model.Conversations.Values.Select(conversation => conversation.Sending)),
            TaskUtil.Delay(FirstPause)
        );
    }

    private void SendUnsentMessages()
    {
        foreach (var conversation in Model.Conversations.Values.Where(HasUnsentMessages))
            if (conversation.Sending.IsCompleted)
                conversation.Sending = SendUnsentMessages(conversation);
    }

    /// <summary>What is written to a computer opponent is for the player alone.</summary>
    private bool HasUnsentMessages(ConversationModel conversation) =>
        conversation.UnsentMessages.Count > 0
        && PartnerIn(conversation) is not { IsBot: true }
        // After a log-out it may not be known yet who that is.
        && _remote.Model.Conversations.GetValueOrDefault(conversation.ConvId) is not { OwnMessages.Count: > 0 };

    /// <summary>The latest ones.</summary>
    private void Keep(string id, ConversationMessageResponse message)
    {
        var kept = RememberedOf(id).OwnMessages;
        kept[message.Meta!.Uid!] = message;
        if (kept.Count > MostOwnMessages)
            kept.Remove(kept.MinBy(static one => one.Value.CreationTime).Key);
    }

    /// <summary>One at a time, in the order of writing, until the back end has taken or refused it.</summary>
    private async Task SendUnsentMessages(ConversationModel conversation)
    {
        var pause = FirstPause;
        while (IsStillHere(conversation) && conversation.UnsentMessages is [var message, ..])
        {
            if (await Send(conversation, message))
                pause = FirstPause;
            else
            {
                await Pause(pause);
                pause = pause * 2 < LongestPause ? pause * 2 : LongestPause;
            }
        }
    }

    /// <returns>Whether it needn't be sent again.</returns>
    private async Task<bool> Send(ConversationModel conversation, ConversationMessageResponse message)
    {
        var isJoined = await JoinIfNeeded(conversation);
        if (!IsStillHere(conversation))
            return false;
        if (!isJoined)
            return conversation.IsClosed && Refuse(conversation, message);
        var answer = await _service.Message(
            conversation.ConvId,
            message.Text ?? "",
            LocalesOf(conversation),
            message.Meta!
        );
        if (!IsStillHere(conversation))
            return false;
        if (IsRefused(answer))
            return Refuse(conversation, message);
        if (!answer.IsSuccessful || ReadMessages(answer.ResponseValue) is not [{ } stored])
            return false;
        // Others have written in between.
        if (!conversation.Follows(stored.MessageId!.Value) && !await FetchLatestMessages(conversation))
            return false;
        conversation.Merge(stored);
        Announce(conversation);
        return true;
    }

    /// <summary>Whether a message can never be taken, or one of the two doesn't want to hear of the other.</summary>
    internal static bool IsRefused<T>(ServiceClientResult<T> answer) =>
        answer.Response is { Status: (int)HttpStatusCode.Forbidden or (int)HttpStatusCode.BadRequest } refusal
        && !TuxilErrorUtils.MeansExpired(refusal);

    private bool Refuse(ConversationModel conversation, ConversationMessageResponse message)
    {
        Log<ConversationManager>.Warn("A message was refused");
        if (conversation.UnsentMessages.Remove(message))
            conversation.RefusedMessages.Add(message);
        Announce(conversation);
        return true;
    }

    /// <summary>Bad words of all that both read are masked.</summary>
    private string LocalesOf(ConversationModel conversation) =>
        string.Join(
            ',',
            (_users.CurrentUser?.EnabledLocales ?? [])
                .Concat(PartnerIn(conversation)?.EnabledLocales ?? [])
                .Select(locale => locale.Value.GetLanguageName())
                .Distinct()
        );

    private async Task Pause(TimeSpan time)
    {
        try
        {
            await TaskUtil.Delay(time, _pauses.Token);
        }
        catch (OperationCanceledException)
        {
            // There is a connection again, or another player.
        }
    }

    private void EndPauses()
    {
        _pauses.Cancel();
        _pauses.Dispose();
        _pauses = new();
    }
}
