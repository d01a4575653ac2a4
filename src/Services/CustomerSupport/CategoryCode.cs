/*
 * Lists the reasons for a report as fixed numbers from 0 to 14; Other is 0 and so is what an unset
 * value reads as.
 */
namespace Brisko.Plenk.Services.CsReport;

/// <summary>What a player is reported for.</summary>
public enum CategoryCode
{
    Other = 0,
    NudityOrPornography = 1,
    HateSpeechOrViolence = 2,
    Impersonation = 3,
    ThreateningOrIllegal = 4,
    Spam = 5,
    SexuallyExplicity = 6,
    PhotoDnaReject = 7,
    ChipTransferring = 8,
    UseOfBots = 9,
    Cheating = 10,
    Harassment = 11,
    Inactivity = 12,
    Sabotage = 13,
    OffensiveName = 14,
}
