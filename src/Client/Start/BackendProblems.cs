using Lexaloo.Backend;
using Lexaloo.Common.Localisation;
using Lexaloo.Ui;

namespace Lexaloo.Client;

internal static class BackendProblems
{
    public static readonly LocKey FolderClosed = LocStartup.Key("BackendFolderClosed");

    private static readonly LocKey Silent = LocStartup.Key("BackendSilent");
    private static readonly LocKey OtherBuild = LocStartup.Key("BackendOtherBuild");
    private static readonly LocKey NewerData = LocStartup.Key("BackendNewerData");
    private static readonly LocKey PortTaken = LocStartup.Key("BackendPortTaken");
    private static readonly LocKey Stopped = LocStartup.Key("BackendStopped");

    /// <summary>How the loading screen says that there is no connection, and why, if that is known.</summary>
    public static StartProblem ToStartProblem(this BackendProblem problem) =>
        StartProblem.Offline with
        {
            CanTryAgain = false,
            Text = problem switch
            {
                BackendProblem.Silent => Silent,
                BackendProblem.OtherBuild => OtherBuild,
                BackendProblem.NewerData => NewerData,
                BackendProblem.PortTaken => PortTaken,
                BackendProblem.FolderClosed => FolderClosed,
                BackendProblem.Stopped => Stopped,
                _ => LocStartup.Offline,
            },
        };
}
