using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>What the player has done before the test begins. The back end counts it like all else.</summary>
internal static class EarlierMoves
{
    /// <param name="words">That each of them has made.</param>
    /// <param name="letters">That each of them has laid.</param>
    public static void AddEarlierMoves(
        this TestGame test,
        int count,
        int points,
        string words,
        int tiles = 0,
        int doubleLetters = 0,
        int tripleWords = 0,
        string letters = "",
        int opponent = 1001
    )
    {
        var player = ModelRoot.Instance!.UserManager.CurrentUserId.Value;
        test.Backend.Do(call =>
        {
            for (var move = 0; move < count; move++)
                call.Data.Run(
                    $"""
                    insert into plays values (
                        {player}, {opponent}, 1, {call.Unix}, {points}, {words}, {tiles}, {doubleLetters}, 0, 0, {tripleWords}, {letters}
                    )
                    """
                );
        });
    }
}
