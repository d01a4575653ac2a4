/*
 * Presents the prize after enough wins against a guest. The button closes the dialog for an
 * ordinary prize, while for a profile frame PutOn first makes sure that the player owns it. If it
 * hasn't come in time, the manager keeps the wish and puts the frame on later.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.People;

namespace Lexaloo.Solo;

/// <summary>The player has won what a guest has brought. A frame can be put on at once.</summary>
public sealed class CelebrityPracticePartnerRewardUnlockDialogViewModel : DialogViewModelBase
{
    private const string FrameProducts = "profile_frame";

    public static UserModel? CelebribotModel => Guests.ActiveCelebribot;
    public static string CelebribotName => CelebribotModel?.DisplayName ?? "";
    public static IAssetRef<object>? Picture => AssetRef.Of(Guests.CelebribotFCCellConfig.RightImageUrl);
    /// <summary>
    /// The kind of prize is told by the beginning of its product id.
    /// </summary>
    public static bool IsRewardProfileFrame =>
        Guests.RewardProductId.StartsWith(FrameProducts, StringComparison.Ordinal);
    public static string SubtitleLocKey =>
        IsRewardProfileFrame ? "celebribot_screen_subtitle_frame" : "celebribot_screen_subtitle";
    public static string RewardName => LocMain.Text(Guests.RewardProductId);
    public static UserModel? User => ModelRoot.UserManager.CurrentUser;
    public static IAssetRef<object>? ProfileFrame =>
        ModelRoot.ProfileFramesManager.GetFrameImage(Guests.RewardProductId);
    public static bool HasProfileFrame => ProfileFrame is not null;

    private static CelebrityPracticePartnersManager Guests => ModelRoot.CelebrityPracticePartnersManager;

    public void OnTapCTA()
    {
        if (!IsRewardProfileFrame)
            Close();
        else
            PutOn().DoNotAwait(Log<CelebrityPracticePartnerRewardUnlockDialogViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    /// <summary>The frame may still be on its way.</summary>
    private async Task PutOn()
    {
        // Waits for the grant or for the time limit, whichever comes first. WhenAny doesn't throw
        // if the grant fails, so ownership is checked again afterwards.
        if (!Guests.HasClaimedReward)
            await Task.WhenAny(Guests.GrantReward(), TaskUtil.Delay(Guests.RewardWaitTime))
                .WrapWithLoadingPage(ModelRoot.DialogManager);
        if (!Guests.HasClaimedReward)
        {
            // Saved in the manager's model, so the wish outlives this dialog.
            Guests.PutOnRewardWhenItComes();
            Close();
            ModelRoot.DialogManager.SpawnVerdictDialog(Verdict.Open);
            return;
        }
        // Not awaited, so that the dialog closes without waiting for the frame to be put on.
        ModelRoot
            .ProfileFramesManager.EquipProfileFrameAsync(Guests.RewardProductId)
            .DoNotAwait(Log<CelebrityPracticePartnerRewardUnlockDialogViewModel>.Instance);
        Close();
    }
}
