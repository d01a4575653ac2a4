using Lexaloo.Backend;
using Lexaloo.Common.Localisation;
using Lexaloo.Ui;

namespace Lexaloo.Client;

internal static class BackendProblems
{
    public static readonly LocKey FolderClosed = LocStartup.Key("BackendFolderClosed");

    /// <summary>No problem yet, but the player should know why it takes so long.</summary>
    public static readonly LocKey GettingReady = LocStartup.Key("BackendGettingReady");

    private static readonly LocKey Silent = LocStartup.Key("BackendSilent");
    private static readonly LocKey OtherBuild = LocStartup.Key("BackendOtherBuild");
    private static readonly LocKey NewerData = LocStartup.Key("BackendNewerData");
    private static readonly LocKey PortTaken = LocStartup.Key("BackendPortTaken");
    private static readonly LocKey Stopped = LocStartup.Key("BackendStopped");

    /// <summary>How the loading screen says what keeps the game from its back end. None while that may just take a while.</summary>
    public static StartProblem? ToStartProblem(this BackendProblem problem) =>
        problem switch
        {
            BackendProblem.Silent => Trouble(Silent),
            BackendProblem.OtherBuild => Trouble(OtherBuild),
            BackendProblem.NewerData => Trouble(NewerData),
            BackendProblem.PortTaken => Trouble(PortTaken),
            BackendProblem.FolderClosed => Trouble(FolderClosed) with { Sign = "Storage" },
            BackendProblem.Stopped => Trouble(Stopped),
            _ => null,
        };

    private static StartProblem Trouble(LocKey text) => new(LocStartup.TechnicalDifficultiesTitle, text);
}
