using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>The clubs' game of one word.</summary>
public sealed class GuildsOneWordService(IQSRService service) : HqxClient(service)
{
    /// <summary>The player's time begins with the first answer. Without a word left for him the status is 400.</summary>
    public Task<ServiceClientResult<ProtoOneWordGameResponse>> FetchOneWordGameData() =>
        Get<ProtoOneWordGameResponse>("one_word/game");

    /// <param name="timeStamp">By the server's clock.</param>
    public Task<ServiceClientResult<ProtoOneWordMoveResponse>> SendOneWordMove(
        long boardId,
        string word,
        int score,
        long timeStamp
    ) =>
        Post<ProtoOneWordMoveResponse>(
            "one_word/move",
            new
            {
                board_id = $"{boardId}",
                word,
                score = $"{score}",
                move_timestamp = timeStamp,
            },
            with: MustArrive(new HourWord(boardId), isQuiet: true)
        );

    /// <summary>What is played now, and how the last hour has ended.</summary>
    public Task<ServiceClientResult<ProtoOneWordRolloverResponse>> Rollover() =>
        Post<ProtoOneWordRolloverResponse>("one_word/rollover", with: Quietly);
}
