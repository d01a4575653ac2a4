using Lexaloo.People;

namespace Lexaloo.Solo;

/// <summary>Pictures on solo ladders that depend on how far a player has got.</summary>
public static class SoloChallengeUIUtils
{
    private const string MiniLaddersProtoConfigKey = "sochal_miniladders_config";
    private const string FlashProtoConfigKey = "sochal_flash_config";

    /// <summary>The further up a ladder is, the finer its frames.</summary>
    /// <returns>None for bare faces.</returns>
    public static AssetRef<object>? GetBotProfileFrameAssetId(ModelRoot root, int ladderIndex, SoloChallenge ladder)
    {
        if (ladder.ChallengeModel.GetChallengeConfigData()?.Config?.BotProfileFrameId is { Length: > 0 } own)
            return root.ProfileFramesManager.GetFrameImage(own);
        var key = ladder.ParentSequence.IsFlashSoloChallenge ? FlashProtoConfigKey : MiniLaddersProtoConfigKey;
        var frame = root
            .Plenk.Get<IProtoDatabase>()
            .GetDataByTypeAndId<ProtoSoloChallengeConfig>(key)
            ?.DefaultLadderProfileFrames.ElementAtOrDefault(ladderIndex);
        return root.ProfileFramesManager.GetFrameImage(frame);
    }

    /// <summary>For wins in a row. It grows with their level, where they have some.</summary>
    public static AssetRef<object>? GetFlame(ModelRoot root, SoloChallengeSequence? sequence) =>
        SoloChallengeManager.IsStreakRevampEnabledForSequence(sequence)
        && sequence!.SequenceChallengeModel.ShownStreakLevel is > 0 and var level
            ? root.StreaksUIManager.GetIconForSoloChallengeStreakLevel(level)
            : new("stickers/fire");
}
