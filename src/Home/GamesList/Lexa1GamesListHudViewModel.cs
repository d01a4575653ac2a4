using Brisko.Core.Util;

namespace Lexaloo.Home;

/// <summary>Greets the player above the games. Only the first edition does.</summary>
public sealed class Lexa1GamesListHudViewModel : ViewModelBase
{
    public LocKey? UserNameLocKey { get; private set; }

    public static Dictionary<string, object?> Replacements =>
        new()
        {
            // Who has told no first name has this one.
            ["firstName"] = User?.Profile?.FirstName is { Length: > 0 } name ? name : User?.DisplayName,
            ["displayName"] = User?.DisplayName,
        };

    private static CurrentUserModel? User => ModelRoot.UserManager.CurrentUser;

    private static string Key =>
        User?.Type switch
        {
            CurrentUserType.Lapser => "k3_hud_primary_string_user_lapsed",
            CurrentUserType.New => "k3_hud_primary_string_user_new",
            _ when !ModelRoot.UserManager.FirstColdLaunchSessionToday => "k1_hud_display_name",
            _ => TimeUtil.Clock.GetLocalNow().Hour switch
            {
                < 12 => "k3_hud_primary_string_user_current_morning",
                < 17 => "k3_hud_primary_string_user_current_afternoon",
                _ => "k3_hud_primary_string_user_current_evening",
            },
        };

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        UserNameLocKey = LocMain.Key(Key);
        NotifyPropertyChanged(nameof(UserNameLocKey));
    }
}
