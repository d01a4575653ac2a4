namespace Lexaloo.Game;

/// <summary>Where a guest is asked to keep his games.</summary>
public enum GuestAuthDialogType
{
    GuestAuthTitleScreen = 0,
    GuestAuthLoginDialog = 1,
    GuestAuthGameCap = 2,
    GuestAuthCoinWallet = 3,
    GuestAuthCoinWalletPayer = 4,
    GuestAuthReminderPrompt = 5,
    GuestAuthPvpChat = 6,
    GuestAuthClubChat = 7,
    GuestAuthPrivateClub = 8,
    GuestAuthProfile = 9,
    GuestAuthSettings = 10,
    GuestAuthEditProfile = 11,
}
