using System.Text.RegularExpressions;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

internal static partial class AccountPlay
{
    /// <summary>Logs in on the title screen, with the code that comes by e-mail.</summary>
    public static void LogIn(this TestGame game, string address)
    {
        game.Tap("Sheet/Email");
        game.Tap("Address");
        game.Stage.Type(address);
        game.Stage.Tap("Submit/Button");
        game.TypeCode();
        game.Until(static () => ModelRoot.Instance!.LoginManager.IsLoggedIn.Value);
    }

    /// <summary>
    /// Logs out by the settings. With a good line nothing is lost by it, and nobody is asked whether it may be. On a slow one
    /// he stays when he is asked, and tries again.
    /// </summary>
    public static void LogOut(this TestGame game)
    {
        var loggingOut = Begin();
        game.Until(() =>
        {
            if (SlowLine.Seed is not null && loggingOut is { IsCompletedSuccessfully: true, Result: false })
                loggingOut = Begin();
            return loggingOut.IsCompleted;
        });
        var waiting = ModelRoot.Instance!.Managers.OfType<IWaitingToSend>().Where(static one => one.HasSomethingToSend);
        Assert.True(loggingOut.GetAwaiter().GetResult(), $"Something couldn't be sent: {string.Join(' ', waiting)}");

        static Task<bool> Begin() => ModelRoot.Instance!.LoginManager.LogoutFromSettings(loseUnsent: false);
    }

    extension(TestGame game)
    {
        /// <summary>What the last e-mail says; none while there is none.</summary>
        public string? LastCode => game.Letters is [.., var letter] ? Code().Match(letter.Text).Value : null;
    }

    public static void TypeCode(this TestGame game)
    {
        game.Until(() => game.Stage.Has("Code"));
        game.Stage.Run(0.5f);
        game.Stage.Type(game.LastCode!);
    }

    [GeneratedRegex(@"\d{6}")]
    private static partial Regex Code();
}
