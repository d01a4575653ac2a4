namespace Lexaloo.Home;

/// <summary>Whom a place of the first dialog offers.</summary>
public enum NuxStartGameDialogUserCellType
{
    MoveBuddy = 0,
    OpenPracticePartner = 1,
    RealUser = 2,
}
