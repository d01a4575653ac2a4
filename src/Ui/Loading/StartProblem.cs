using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Why the game isn't there, as the loading screen says it.</summary>
/// <param name="Sign">Chooses the picture.</param>
/// <param name="CanTryAgain">Whether the player may have mended it, and says so with a button.</param>
/// <param name="Values">For the names in the text.</param>
public sealed record StartProblem(
    LocKey Title,
    LocKey Text,
    string Sign = "Trouble",
    bool CanTryAgain = false,
    IReadOnlyDictionary<string, object?>? Values = null
)
{
    private const int DiskFull = 28;
    private const int DiskFullOnWindows = unchecked((int)0x80070070);
    private const int WriteProtected = 30;
    private const int WriteProtectedOnWindows = unchecked((int)0x80070013);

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

    private static readonly StartProblem FileHeld = new(LocStartup.FileHeldTitle, LocStartup.FileHeld, "Storage", true);

    private static readonly StartProblem TechnicalDifficulties = new(
        LocStartup.TechnicalDifficultiesTitle,
        LocStartup.TechnicalDifficulties
    );

    public static StartProblem Of(Exception error) =>
        error switch
        {
            OfflineException => Offline,
            OutOfStorageException { BytesRequired: > 0 and var size } => OutOfStorage with
            {
                Text = LocStartup.OutOfStorageOf,
                Values = new Dictionary<string, object?> { ["size"] = DLCDialogViewModel.InMegabytes(size) },
            },
            OutOfStorageException => OutOfStorage,
            IOException { HResult: DiskFull or DiskFullOnWindows } => OutOfStorage,
            UnauthorizedAccessException or IOException { HResult: WriteProtected or WriteProtectedOnWindows } =>
                UnauthorizedAccess with
                {
                    Values = new Dictionary<string, object?>
                    {
                        ["path"] = PathIn(error.Message) ?? Host.Current.DataFolder,
                    },
                },
            _ when HeldFile.IsHeld(error) => FileHeld,
            _ => TechnicalDifficulties,
        };

    /// <summary>The system names the path in quotes, and the path may hold some itself.</summary>
    private static string? PathIn(string message) =>
        message.Split('\'') is [_, .. { Length: > 0 } path, _] ? string.Join('\'', path) : null;
}
