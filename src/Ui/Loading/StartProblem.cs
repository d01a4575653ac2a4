using Lexaloo.App;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Ui;

/// <summary>Why the game isn't there, as the loading screen says it.</summary>
/// <param name="Sign">Chooses the picture.</param>
/// <param name="CanTryAgain">Whether the player may have mended it, and says so with a button.</param>
public sealed record StartProblem(LocKey Title, LocKey Text, string Sign = "Trouble", bool CanTryAgain = false)
{
    public static readonly StartProblem Offline = new(LocStartup.OfflineTitle, LocStartup.Offline, "Offline", true);

    private static readonly StartProblem OutOfStorage = new(
        LocStartup.OutOfStorageTitle,
        LocStartup.OutOfStorage,
        "Storage",
        true
    );

    private static readonly StartProblem UnauthorizedAccess = new(
        LocStartup.UnauthorizedAccessTitle,
        LocStartup.UnauthorizedAccess,
        "Storage",
        true
    );

    private static readonly StartProblem TechnicalDifficulties = new(
        LocStartup.TechnicalDifficultiesTitle,
        LocStartup.TechnicalDifficulties
    );

    public static StartProblem Of(Exception error) =>
        error switch
        {
            OfflineException => Offline,
            OutOfStorageException => OutOfStorage,
            UnauthorizedAccessException => UnauthorizedAccess,
            _ => TechnicalDifficulties,
        };
}
