namespace Lexaloo.Clubs;

public enum GuildsInviteCellButtonState
{
    Default = 0,

    /// <summary>As many are picked as can be invited at once.</summary>
    Disabled = 1,

    Selected = 2,
    Invited = 3,
}
