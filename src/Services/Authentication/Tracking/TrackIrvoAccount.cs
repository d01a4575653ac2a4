namespace Brisko.Authentication;

public enum TrackIrvoAccount
{
    GameAccount = 0,
    UserAccount = 1,
}
